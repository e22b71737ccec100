/*
 * Turns the offset to a target into an acceleration. nodeAdded scales the base's distances to the
 * shorter side of the viewport, and updateNode then steers with them, either along one straight
 * line or on each axis by itself. The viewport's size is read nowhere else, so updateViewport has
 * to run after a resize, or the old distances stay in force.
 */
#include "game/systems/motion/MoveToTargetSystem.h"

#include <algorithm>
#include <cmath>

namespace game {

namespace {

// Returns the signed fraction of the full acceleration for a distance, from -1 to 1.
double strength(double distance, const MotionControlBase& base) {
    // With a minDistance of 10 and a moveFactor of 200, a distance of -50 gives -0.25, 400 gives 1
    // and 10 gives 0.
    return std::abs(distance) > base.minDistance ? std::clamp(distance / base.moveFactor, -1., 1.) : 0;
}

void acceleratePerAxis(const MotionControlBase& base, Motion& motion, Point delta) {
    motion.acceleration = Point{base.lockAxis == Motion::X ? 0 : strength(delta.x, base),
                                base.lockAxis == Motion::Y ? 0 : strength(delta.y, base)} *
                          base.acceleration;
}

void accelerateStraight(const MotionControlBase& base, Motion& motion, Point delta) {
    const double force = strength(delta.length(), base);
    // A positive force implies a length above zero, so the division is defined.
    Point direction = force > 0 ? delta * (1 / delta.length()) : Point{};
    if (base.rotationDeterminesAcceleration && force > 0 && !std::isnan(motion.rotation))
        direction = Matrix::turned(motion.rotation).apply(Point{1, 0});
    motion.acceleration = direction * (base.acceleration * force);

    // The cap shrinks on approach: 400 at a force of 0.5 allows a speed of 200. At a force of 0
    // there is no cap, and the velocity is left alone.
    const double maxSpeed = base.maxVelocityByTargetDistance * force;
    if (maxSpeed != 0 && force < 1 && motion.velocity.length() > maxSpeed) motion.velocity = direction * maxSpeed;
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
    const Point delta = node.motionTarget->targetDelta;
    // The sum is finite only if both coordinates are, so one test covers them.
    if (!base.accelerate || !std::isfinite(delta.x + delta.y)) node.motion->acceleration = {};
    else if (base.freeMovement) accelerateStraight(base, *node.motion, delta);
    else acceleratePerAxis(base, *node.motion, delta);
}

} // namespace game
