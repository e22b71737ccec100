/*
 * Places an entity on a circle around a centre, at the clamped angle towards its target.
 */
#include "game/systems/motion/RadiusToTargetSystem.h"

#include "engine/util/GeomUtils.h"

namespace game {

void RadiusToTargetSystem::updateNode(RadiusToControlNode& node, double) {
    const RadiusControl& control = *node.radiusControl;
    if (!node.target->target) return;
    // The converted centre serves only to measure the angle; the position below starts from the
    // original one. Centre (100, 100), radius 50 and angle 0 give (150, 100).
    const Point center = control.cameraOffset ? shellApi->sceneToGlobal(control.center) : control.center;
    const Point direction = node.target->target->position() - center;
    const double degrees = control.rotationRange.clamp(GeomUtils::radianToDegree(std::atan2(direction.y, direction.x)));
    if (!std::isfinite(degrees)) return;
    node.spatial->setPosition(control.center + Matrix::turned(degrees).applyLinear({double(control.radius), 0}));
}

} // namespace game
