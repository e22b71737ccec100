/*
 * Collects a hole for each light that is awake or paused and hands them all to the overlay's
 * darkness in one call, so that the previous set is replaced as a whole.
 */
#include "game/systems/LightSystem.h"

#include "engine/systems/CameraSystem.h"
#include "platform/display/Darkness.h"

namespace game {

void LightSystem::update(double time) {
    // With steady frames of 0.05 seconds the skipped time grows to 0.05, then 0.1, which is no
    // longer below 2 * 0.05, so the third frame draws.
    if (time > 1. / 30 && skippedTime_ < 2 * time) {
        skippedTime_ += time;
        return;
    }
    skippedTime_ = 0;
    if (LightOverlayNode* overlay = overlays_->head()) redraw(*overlay);
}

void LightSystem::redraw(LightOverlayNode& overlay) {
    auto* darkness = overlay.display->object<Darkness>();
    if (!darkness) return;
    std::vector<Darkness::Hole> holes;
    const double zoom = shellApi->camera ? shellApi->camera->scale() : 1;
    for (LightNode& node : lights_) {
        if (node.entity->isSleeping() && !node.entity->isPaused()) continue; // A light stays on under a popup.
        const Light& light = *node.light;
        // Centers are converted to global coordinates, so the radius needs the camera's scale as
        // well.
        holes.push_back({.center = shellApi->sceneToGlobal(node.spatial->position()),
                         .radius = light.radius * zoom,
                         .gradient = light.gradient,
                         .centerColor = withAlpha(light.color, light.lightAlpha),
                         .rimColor = withAlpha(light.color2, light.darkAlpha)});
    }
    darkness->set(withAlpha(overlay.lightOverlay->color, overlay.lightOverlay->darkAlpha), std::move(holes));
}

} // namespace game
