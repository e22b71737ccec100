/*
 * Makes one drawn clip into two entities: the parrot himself, with dialog and a moving mouth, and
 * his eye, which is taken out of him so that it can turn alone. The position and scale that the
 * eye had through the body are therefore worked out again.
 */
#include "game/scenes/tropical/pippin.h"

#include "engine/ShellApi.h"
#include "engine/components/Audio.h"
#include "engine/components/Id.h"
#include "engine/components/Spatial.h"
#include "engine/components/TargetSpatial.h"
#include "game/components/character/BitmapCharacter.h"
#include "game/components/motion/RotateControl.h"
#include "game/dialog/Talk.h"
#include "game/dialog/TalkClipSystem.h"
#include "game/dialog/characterDialog.h"
#include "game/scene/Scene.h"
#include "game/systems/motion/RotateToTargetSystem.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/TimelineUtils.h"
#include "platform/display/Clip.h"

namespace game::tropical {

void createPippin(Scene& scene) {
    const Ref<Container> layer = scene.hitContainer();
    const Ref<Clip> body = layer->child<Clip>("pippin"), eye = body->child<Clip>("eye");
    const Ref<Entity> pippin = EntityUtils::createSpatialEntity(&scene, body);
    pippin->add<Id>("pippin");
    if (const Ref<Clip> mouth = body->child<Clip>("mouth"))
        TimelineUtils::convertClip(mouth, {.group = &scene, .parent = pippin, .play = false});

    CharUtils::assignDialog(pippin, {.dialogId = "pippin", .balloonPosition = {0, 0.5}});
    Talk& talk = *pippin->get<Talk>();
    talk.instances = {"mouth"};
    talk.mouthDefaultLabel = "default";
    pippin->add<BitmapCharacter>(); // Without one, the mouth would stay shut.
    pippin->getOrAdd<Audio>();
    scene.addSystem<TalkClipSystem>();
    // The rest is for the eye alone; without one, he can still talk.
    if (!eye) return;

    // The eye lies in the layer, where it can turn towards the pointer by itself.
    const Point place = layer->fromStage(eye->toStage({}));
    const Ref<Entity> look = EntityUtils::createSpatialEntity(&scene, eye, layer);
    look->add<Id>("pippinEye");
    Spatial& spatial = *look->get<Spatial>();
    // In the layer the body's scale no longer acts on the eye, so it's multiplied in: 0.8 within a
    // body at 0.5 gives 0.4.
    spatial.scaleX = eye->scaleX() * body->scaleX();
    spatial.scaleY = eye->scaleY() * body->scaleY();
    // The offset keeps the eye in its place when he moves: an eye at {340, 210} on a body at {300,
    // 200} follows at {40, 10}.
    EntityUtils::followTarget(look, pippin, {.offset = place - body->position()});
    look->add<TargetSpatial>(scene.shellApi->inputEntity->get<Spatial>());
    look->add<RotateControl>();
    scene.addSystem<RotateToTargetSystem>();
}

} // namespace game::tropical
