#include "game/systems/motion/MoveToTargetSystem.h"

#include <algorithm>
#include <cmath>

namespace game {

namespace {

// How hard it is pushed over such a distance: from −1 to 1.
double strength(double distance, const MotionControlBase& base) {
    return std::abs(distance) > base.minDistance ? std::clamp(distance / base.moveFactor, -1., 1.) : 0;
}

void pushEachAxis(const MotionControlBase& base, Motion& motion, Point way) {
    motion.acceleration = Point{base.lockAxis == Motion::X ? 0 : strength(way.x, base),
                                base.lockAxis == Motion::Y ? 0 : strength(way.y, base)} *
                          base.acceleration;
}

void pushStraight(const MotionControlBase& base, Motion& motion, Point way) {
    const double force = strength(way.length(), base);
    Point direction = force > 0 ? way * (1 / way.length()) : Point{};
    if (base.rotationDeterminesAcceleration && force > 0 && !std::isnan(motion.rotation))
        direction = Matrix::turned(motion.rotation).apply(Point{1, 0});
    motion.acceleration = direction * (base.acceleration * force);

    const double most = base.maxVelocityByTargetDistance * force;
    if (most != 0 && force < 1 && motion.velocity.length() > most) motion.velocity = direction * most;
}

} // namespace

void MoveToTargetSystem::nodeAdded(MoveToTargetNode& node) {
    MotionControlBase& base = *node.motionControlBase;
    const double side = std::min(shellApi->viewportWidth, shellApi->viewportHeight);
    base.minDistance = side * base.minDistanceMultiplier;
    base.moveFactor = side * base.moveFactorMultiplier;
}

void MoveToTargetSystem::updateViewport() {
    for (MoveToTargetNode& node : nodeList) nodeAdded(node);
}

void MoveToTargetSystem::updateNode(MoveToTargetNode& node, double) {
    const MotionControlBase& base = *node.motionControlBase;
    const Point way = node.motionTarget->targetDelta;
    if (!base.accelerate || !std::isfinite(way.x + way.y)) node.motion->acceleration = {};
    else if (base.freeMovement) pushStraight(base, *node.motion, way);
    else pushEachAxis(base, *node.motion, way);
}

} // namespace game
