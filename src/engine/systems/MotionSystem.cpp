/*
 * Advances position and rotation by one step, using the mean of the old and new acceleration for
 * the velocity. Values written to the Spatial are adopted first, then velocity is limited, the
 * parent's share is added, the position moves and friction acts. What a parent contributes lasts
 * for one step and must be supplied again for the next.
 */
#include "engine/systems/MotionSystem.h"

#include <cmath>

namespace engine {

namespace {

void takeOver(Watched& own, double& previous, Watched& written) {
    if (!written.changedFor(Spatial::forMotion)) return;
    written.seenBy(Spatial::forMotion);
    // Setting `previous` as well keeps an outside write from looking like movement within this
    // step.
    own.value = previous = written.value;
}

// Limits the size of a speed and keeps its sign: between 1 and 10, -12 becomes -10 and 0.5 becomes
// 0.
double bounded(double speed, double least, double most) {
    if (std::abs(speed) > most) return std::copysign(most, speed);
    return std::abs(speed) < least ? 0 : speed;
}

// Friction stops at 0 and never reverses a speed: slowed by 2, 5 becomes 3 and -1 becomes 0.
double slowed(double speed, double by) {
    if (speed > by) return speed - by;
    return speed < -by ? speed + by : 0;
}

void turn(Motion& motion, double time) {
    double speed = motion.rotationVelocity;
    if (motion.rotationAcceleration != 0)
        speed =
            bounded(speed + motion.rotationAcceleration * time, motion.rotationMinVelocity, motion.rotationMaxVelocity);
    if (motion.rotationFriction != 0) speed = slowed(speed, motion.rotationFriction * time);
    // The angle uses the mean of the old and new speed, so going from 0 to 10 turns by 5 * time.
    const double angle = (motion.rotationVelocity + speed) * 0.5 * time +
                         motion.parentMotionFactor * motion.parentRotationVelocity * time;
    // Writing `value` directly avoids the restart that an ordinary write to the velocity causes.
    motion.rotationVelocity.value = speed;
    if (speed == 0) motion.stopTurning(); // Writing a velocity or an acceleration restarts it.
    if (angle != 0) motion.rotation += angle;
}

void slow(Motion& motion, double time) {
    Point& velocity = motion.velocity;
    if (velocity == Point{}) return;
    const Point friction = motion.friction + motion.parentFriction;
    if (friction == Point{}) return;
    if (friction.x == friction.y) { // Uniform friction preserves the direction.
        const double length = velocity.length(), by = friction.x * time;
        // A velocity of (3, 4) has length 5; slowed by 1 it is scaled by 0.8 to (2.4, 3.2).
        velocity = length > by ? velocity * ((length - by) / length) : Point{};
        return;
    }
    if (friction.x != 0) velocity.x = slowed(velocity.x, friction.x * time);
    if (friction.y != 0) velocity.y = slowed(velocity.y, friction.y * time);
}

} // namespace

void MotionSystem::updateNode(MotionNode& node, double time) {
    Motion& motion = *node.motion;
    // A paused motion keeps its parent contributions and any unread Spatial writes until the first
    // step after the pause.
    if (motion.pause) return;
    motion.previousX = motion.x, motion.previousY = motion.y, motion.previousRotation = motion.rotation;
    if (motion.velocity.x != 0) motion.lastVelocity.x = motion.velocity.x;
    if (motion.velocity.y != 0) motion.lastVelocity.y = motion.velocity.y;

    Spatial& spatial = *node.spatial;
    takeOver(motion.x, motion.previousX, spatial.x);
    takeOver(motion.y, motion.previousY, spatial.y);
    takeOver(motion.rotation, motion.previousRotation, spatial.rotation);

    const Point acceleration = motion.acceleration + motion.parentAcceleration * motion.parentMotionFactor;
    const Point speed = motion.velocity + (motion.previousAcceleration + acceleration) * (0.5 * time);
    motion.previousAcceleration = acceleration;
    if (motion.turning()) turn(motion, time);

    // The minimum does not apply to an axis under acceleration. Otherwise a small gain from rest
    // would be cut to 0 in each step and the motion could never start.
    motion.velocity = {bounded(speed.x, acceleration.x != 0 ? 0 : motion.minVelocity.x, motion.maxVelocity.x),
                       bounded(speed.y, acceleration.y != 0 ? 0 : motion.minVelocity.y, motion.maxVelocity.y)};
    motion.totalVelocity = motion.velocity + motion.parentVelocity * motion.parentMotionFactor;
    motion.x += motion.totalVelocity.x * time;
    motion.y += motion.totalVelocity.y * time;
    slow(motion, time); // Friction is applied after the move, so it affects the next step.

    motion.parentMotionFactor = 1;
    motion.parentRotationVelocity = 0;
    motion.parentAcceleration = motion.parentVelocity = motion.parentFriction = {};
}

} // namespace engine
