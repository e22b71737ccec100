/*
 * Connects objects of the scene to the pointer in several ways. Signals of the scene's input
 * switch a light, the cursor and the cube follow the shell's input entity, and the bar and the
 * pupil aim at it through a TargetSpatial and a control component, for which a system is added.
 * The drawn shapes come from addShape, which puts them in the hit container. The scene's own setup
 * is done before ExampleScene::loaded is called.
 */
#include "game/scenes/examples/inputExample/InputExample.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Interaction.h"
#include "engine/components/Spatial.h"
#include "engine/components/TargetSpatial.h"
#include "game/components/input/Input.h"
#include "game/components/motion/RadiusControl.h"
#include "game/components/motion/RotateControl.h"
#include "game/systems/motion/RadiusToTargetSystem.h"
#include "game/systems/motion/RotateToTargetSystem.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "game/util/SceneUtil.h"
#include "platform/display/Clip.h"
#include "platform/display/Drawing.h"
#include "platform/display/Shape.h"

namespace game::examples {

void InputExample::loaded() {
    const Ref<Input> input = SceneUtil::getInput(this);
    // One handler serves both signals, and the bound value tells a press from a release.
    input->inputDown.add(this, &InputExample::showPress, true);
    input->inputUp.add(this, &InputExample::showPress, false);
    button("btn1", "Input Down");
    button("btn2", "Lock Input", &InputExample::lockForAWhile);
    button("btn3", "Simple Cursor", &InputExample::toggleCursor);
    button("btn4", "Eyes Follow", &InputExample::toggleEyes);
    setLight("lightGreen1", false);
    setLight("lightGreen2", false);
    addAimingShapes();
    addCube();
    ExampleScene::loaded();
}

Story InputExample::lockForAWhile() {
    // The lock must be a named local: it lives in the coroutine across the wait, and input is
    // blocked until it is destroyed at the end.
    const ScopedLock lock = blockInput();
    setLight("lightGreen2", true);
    await(wait(5));
    setLight("lightGreen2", false);
}

Ref<Entity> InputExample::addShape(const Drawing& drawing, Point position) {
    const Ref<Entity> entity = EntityUtils::createSpatialEntity(this, make<Shape>(drawing.art()), hitContainer());
    entity->get<Spatial>()->setPosition(position);
    // The cursor lies right under the pointer and would otherwise take the clicks meant for what
    // is below it.
    entity->get<Display>()->disableMouse();
    return entity;
}

void InputExample::toggleCursor() {
    // The exchange empties cursor_ while handing over the old entity, so the next press finds none
    // and makes a new one.
    if (cursor_) return removeEntity(std::exchange(cursor_, nullptr));
    cursor_ = addShape(Drawing().beginFill(0xFF0000).circle(0, 0, 20).endFill(), {});
    followPointer(*cursor_);
}

void InputExample::addAimingShapes() {
    // The bar and the pupil share this one Spatial as their target.
    const Ref<Spatial> pointer = shellApi->inputEntity->get<Spatial>();
    constexpr Point pivot{1600, 750}, eye{1700, 750};
    Drawing dot;
    dot.beginFill(0).circle(0, 0, 10).endFill();

    addShape(dot, pivot);
    // The rectangle starts at x = 0 and reaches from -3 to 3 in height, so the bar turns around
    // the middle of its left end, which lies on the dot.
    const Ref<Entity> bar = addShape(Drawing().beginFill(0xFFFFFF).rectangle(0, -3, 50, 6).endFill(), pivot);
    bar->add<TargetSpatial>(pointer);
    bar->add<RotateControl>();
    addSystem<RotateToTargetSystem>();

    addShape(Drawing().lineStyle(1).beginFill(0xFFFFFF).circle(0, 0, 30).endFill(), eye);
    const Ref<Entity> pupil = addShape(dot, eye);
    pupil->add<TargetSpatial>(pointer);
    // The control gets the eye's centre and a radius of 25, less than the 30 of the white circle.
    pupil->add<RadiusControl>(25, eye.x, eye.y)->cameraOffset = true;
    addSystem<RadiusToTargetSystem>();
}

void InputExample::addCube() {
    const Ref<Interaction> interaction = InteractionCreator::addToEntity(clip("companionCube"));
    interaction->down.add(this, &InputExample::followPointer);
    interaction->up.add(this, &InputExample::release);
    // The pointer may leave the cube while pressed. Without this signal, a release out there would
    // leave the cube following.
    interaction->releaseOutside.add(this, &InputExample::release);
}

void InputExample::followPointer(Entity& entity) {
    EntityUtils::followTarget(&entity, shellApi->inputEntity, {.applyCameraOffset = true});
}

void InputExample::release(Entity& entity) { EntityUtils::stopFollowTarget(&entity); }

void InputExample::toggleEyes() {
    // The flag starts as false, so the first press turns the eyes to the cube and the second back
    // to the pointer.
    eyesFollowCube_ = !eyesFollowCube_;
    if (eyesFollowCube_) CharUtils::eyesFollowTarget(player(), thing("companionCube"));
    else CharUtils::eyesFollowMouse(player());
}

} // namespace game::examples
