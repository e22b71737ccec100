/*
 * Scales a light by how far its entity has got into a range, starting from the values the light
 * had when its node was added.
 */
#include "game/systems/LightRangeSystem.h"

namespace game {

void LightRangeSystem::nodeAdded(LightRangeNode& node) {
    node.lightRange->baseDarkAlpha = node.light->darkAlpha;
    node.lightRange->baseLightAlpha = node.light->lightAlpha;
    node.lightRange->baseRadius = node.light->radius;
}

void LightRangeSystem::updateNode(LightRangeNode& node, double) {
    const LightRange& range = *node.lightRange;
    const double position = range.horizontalRange ? node.spatial->x : node.spatial->y;
    const double depth = (position - range.min) / range.range();
    // Up to `min` the light keeps its last values. The second test catches a range of zero length.
    if (!(position > range.min) || !std::isfinite(depth)) return;

    Light& light = *node.light;
    // At a depth of 0.25 both alphas are a quarter of their base and the radius is three quarters,
    // within the limits.
    light.darkAlpha = std::min(range.maxDarkAlpha, depth * range.baseDarkAlpha);
    light.lightAlpha = std::min(range.maxLightAlpha, depth * range.baseLightAlpha);
    light.radius = std::max(range.minRadius, (1 - depth) * range.baseRadius);
    if (LightOverlayNode* overlay = overlays_->head()) overlay->lightOverlay->darkAlpha = light.darkAlpha;
}

} // namespace game
