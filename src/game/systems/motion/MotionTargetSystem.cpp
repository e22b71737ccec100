/*
 * Measures how far each entity is from its target and, on request, whether that is close enough.
 */
#include "game/systems/motion/MotionTargetSystem.h"

#include "game/components/motion/physics.h"

#include <cmath>

namespace game {

static bool isReached(const MotionTargetNode& node) {
    const MotionTarget& target = *node.motionTarget;
    // A precise distance, if given, replaces the test by axes and ignores targetOffset.
    if (!std::isnan(target.minTargetPreciseDelta))
        return (target.target() - node.spatial->position()).length() < target.minTargetPreciseDelta;
    const std::optional<Point>& near = target.minTargetDelta;
    // Limits of 20, 50 accept a delta of 15, -40 but not 20, 0. Without any limit the target is
    // never reached.
    return near && std::abs(target.targetDelta.x) < near->x && std::abs(target.targetDelta.y) < near->y;
}

void MotionTargetSystem::updateNode(MotionTargetNode& node, double) {
    MotionTarget& target = *node.motionTarget;
    // Comes first because isReached reads the new delta.
    target.targetDelta = target.target() + target.targetOffset.value_or(Point{}) - MotionUtils::positionOf(node);
    if (target.checkReached) target.targetReached = isReached(node);
}

} // namespace game
