/*
 * Drives the camera from three zones and two buttons. Entering a zone sets a zoom target, and the
 * pan zone also points the camera at a fixed spot. Leaving puts back the defaults that loaded has
 * saved. Motion zoom and shaking are separate switches, and a light shows the state of each.
 */
#include "game/scenes/examples/cameraControl/CameraControl.h"

#include "engine/components/Camera.h"
#include "engine/components/Display.h"
#include "engine/components/Motion.h"
#include "engine/components/Sleep.h"
#include "engine/components/TargetSpatial.h"
#include "engine/data/display/BitmapWrapper.h"
#include "game/components/hit/hits.h"
#include "game/components/motion/WaveMotion.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "platform/data/classes.h"
#include "platform/display/Clip.h"

namespace game::examples {

// Makes the scene known by name, with two operations. cycleZoom is inherited, as CameraControl
// doesn't declare it.
void describe(ClassOf<CameraControl>& c) {
    c.named("game.scenes.examples.cameraControl.CameraControl").kind(Kind::Scene);
    c.operation<&CameraControl::cycleZoom>("cycleZoom");
    c.operation<&CameraControl::cameraShake>("cameraShake");
}

void CameraControl::loaded() {
    ExampleScene::loaded();
    const Ref<Camera> camera = cameraEntity()->get<Camera>();
    // Both values must be read before the zones are connected, since zoneLeft and toggleMotionZoom
    // restore the camera from them.
    defaultZoom_ = camera->scaleTarget;
    defaultPanRate_ = camera->rate;
    camera->setScaleMotionTarget(player()->get<Motion>());
    camera->scaleRate = 0.01;

    for (const char* id : {"zoomOutZone", "zoomInZone", "panZone"}) {
        const Ref<hit::Zone> zone = thing(id)->get<hit::Zone>();
        zone->pointHit = true;
        zone->entered.add(this, &CameraControl::zoneEntered);
        zone->exitted.add(this, &CameraControl::zoneLeft);
    }

    labelSize = 14;
    button("motionZoomToggle", "Toggle Motion Zoom", &CameraControl::toggleMotionZoom);
    button("cameraShakeToggle", "Toggle Camera Shake", &CameraControl::toggleShake);
    setLight("motionZoomToggleLight", false);
    setLight("cameraShakeToggleLight", false);
    turnWindmill();
}

void CameraControl::turnWindmill() {
    const Ref<Entity> layer = getEntityById("windmill");
    if (!layer) return;
    const Container* mill = EntityUtils::getDisplayObject(layer);
    convertToBitmapSprite(mill->child<Clip>("windmillBase"));
    // The blades become an entity of their own, so that their Motion turns them while the base
    // stands still.
    const Ref<Entity> blades =
        EntityUtils::createMovingEntity(this, convertToBitmapSprite(mill->child<Clip>("windmillBlades"))->sprite);
    blades->get<Motion>()->rotationVelocity = 40;
    blades->get<Display>()->disableMouse();
    blades->add<Sleep>();
}

// --- Zoom and pan

void CameraControl::zoneEntered(const std::string& zone) {
    const Ref<Camera> camera = cameraEntity()->get<Camera>();
    // This must come before the zone's zoom is set, because switching motion zoom off resets
    // scaleTarget to the default.
    if (camera->scaleByMotion) toggleMotionZoom();
    camera->scaleTarget = zone == "zoomOutZone" ? 0.5 : zone == "zoomInZone" ? 2 : 0.75;
    if (zone != "panZone") return;
    cameraEntity()->get<TargetSpatial>()->target = panTarget_;
    camera->rate = 0.01;
}

void CameraControl::zoneLeft(const std::string& zone) {
    const Ref<Camera> camera = cameraEntity()->get<Camera>();
    camera->scaleTarget = defaultZoom_;
    if (zone != "panZone") return;
    cameraEntity()->get<TargetSpatial>()->target = player()->get<Spatial>();
    camera->rate = defaultPanRate_;
}

void CameraControl::toggleMotionZoom() {
    const Ref<Camera> camera = cameraEntity()->get<Camera>();
    camera->scaleByMotion = !camera->scaleByMotion;
    // Switching off returns to the default zoom, while switching on leaves scaleTarget as it was.
    if (!camera->scaleByMotion) camera->scaleTarget = defaultZoom_;
    setLight("motionZoomToggleLight", camera->scaleByMotion);
}

// --- Shaking

bool CameraControl::cameraShake() {
    const Ref<Entity> camera = cameraEntity();
    // The WaveMotion component itself is the on/off state, so no separate flag can disagree with
    // it.
    if (!camera->has<WaveMotion>()) {
        MotionUtils::addWaveMotion(camera, {.property = "y", .magnitude = 3, .rate = 0.5});
        return true;
    }
    camera->remove<WaveMotion>();
    // The wave's last offset would otherwise remain and hold the camera off its place.
    camera->get<SpatialAddition>()->y = 0;
    return false;
}

} // namespace game::examples
