/*
 * Stops an entity's movement and turning, and describes the fields that data and tweens may reach
 * by name. Stopping comes in two strengths: stopTurning changes only dirty flags, whereas the zero
 * methods overwrite values.
 */
#include "engine/components/Motion.h"

#include "platform/data/classes.h"

namespace engine {

// Clears the bits that turning() tests; both numbers are kept.
void Motion::stopTurning() {
    rotationVelocity.seenBy(forMotion);
    rotationAcceleration.seenBy(forMotion);
}

void Motion::zeroAcceleration() {
    zeroAcceleration(X);
    zeroAcceleration(Y);
}

void Motion::zeroAcceleration(Axis axis) {
    if (axis == X) acceleration.x = previousAcceleration.x = 0;
    if (axis == Y) acceleration.y = previousAcceleration.y = 0;
}

void Motion::zeroMotion() {
    for (Axis axis : {X, Y, Turn}) zeroMotion(axis);
}

void Motion::zeroMotion(Axis axis) {
    zeroAcceleration(axis);
    if (axis == X) velocity.x = totalVelocity.x = 0;
    if (axis == Y) velocity.y = totalVelocity.y = 0;
    // X and Y keep the position, but Turn resets the angle itself to 0 as well.
    if (axis != Turn) return;
    rotationAcceleration = 0;
    rotationVelocity = 0;
    previousRotation = 0;
    rotation = 0;
}

void describe(ClassOf<Motion>& c) {
    c.named("engine.components.Motion").kind(Kind::Component);
    c.field("x", &Motion::x).field("y", &Motion::y).field("rotation", &Motion::rotation);
    c.field("rotationVelocity", &Motion::rotationVelocity);
    c.field("rotationAcceleration", &Motion::rotationAcceleration);
    c.field("rotationFriction", &Motion::rotationFriction).field("pause", &Motion::pause);
}

} // namespace engine
