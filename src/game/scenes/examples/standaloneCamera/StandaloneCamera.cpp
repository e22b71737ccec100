/*
 * Loads the scene's configuration, then builds a camera, an entity for it to follow and the
 * systems that move that entity. load() ends by naming loaded() as the next step, and loaded()
 * wires all of it before it calls Scene::loaded(). The followed entity ties the parts together:
 * input drives it, and the camera reads both its place and its motion.
 */
#include "game/scenes/examples/standaloneCamera/StandaloneCamera.h"

#include "engine/ShellApi.h"
#include "engine/systems/MotionSystem.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionControlBase.h"
#include "game/components/motion/MotionTarget.h"
#include "game/group/CameraGroup.h"
#include "game/scene/SceneDataManager.h"
#include "game/systems/input/MotionControlInputMapSystem.h"
#include "game/systems/motion/MotionControlBaseSystem.h"
#include "game/systems/motion/MotionTargetSystem.h"
#include "game/systems/motion/MoveToTargetSystem.h"
#include "game/systems/motion/PositionSmoothingSystem.h"
#include "game/systems/motion/TargetEntitySystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "platform/display/Clip.h"

namespace game::examples {

void StandaloneCamera::load() {
    // The member keeps a reference to the manager after load() returns, while the configuration is
    // still loading.
    files_ = make<SceneDataManager>(this);
    files_->loadSceneConfiguration().then(this, &StandaloneCamera::loaded);
}

void StandaloneCamera::loaded() {
    const auto view = make<CameraGroup>();
    view->setupScene(this, 0.75);

    const Ref<Entity> target = setupMotionTarget();
    addSystem<MoveToTargetSystem>(SystemPriorities::moveControl);
    addSystem<MotionSystem>(SystemPriorities::move);
    addSystem<PositionSmoothingSystem>(SystemPriorities::preRender);
    addSystem<MotionControlInputMapSystem>(SystemPriorities::update);
    addSystem<TargetEntitySystem>(SystemPriorities::update);
    addSystem<MotionControlBaseSystem>(SystemPriorities::moveControl);
    addSystem<MotionTargetSystem>(SystemPriorities::moveControl);
    MotionUtils::followInputEntity(target, shellApi->inputEntity);

    // The camera takes two things from the same entity: its Spatial to follow and its Motion to
    // scale by.
    view->setTarget(target->get<Spatial>());
    view->camera()->setScaleMotionTarget(target->get<Motion>());
    view->camera()->scaleByMotion = true;
    // The target was created without a group, so it joins the scene here, with its components and
    // the camera already wired.
    addEntity(target);
    Scene::loaded();
}

Ref<Entity> StandaloneCamera::setupMotionTarget() {
    const Ref<Container> hits = hitContainer();
    // Without a hit container the entity is created with no art.
    const Ref<Entity> target = EntityUtils::createMovingEntity(nullptr, hits ? hits->child<Clip>("target") : nullptr);
    target->add<MotionControlBase>(400, true);
    target->add<MotionControl>();
    target->add<MotionTarget>();
    const Ref<Motion> motion = target->get<Motion>();
    motion->friction = {100, 100};
    motion->maxVelocity = {720, 960};
    motion->minVelocity = {30, 0};
    return target;
}

} // namespace game::examples
