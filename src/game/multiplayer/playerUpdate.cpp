/*
 * Converts between an avatar's components, the plain AvatarMovement and the nested packet that
 * carries it. On the way out, playerUpdate() compares the avatar with `lastSent` and writes a
 * movement only after a change. On the way in, readMovement() checks the values before handing
 * them over. inheritMovement() links the two: it keeps a movement alive when the packet that held
 * it is dropped.
 */
#include "game/multiplayer/playerUpdate.h"

#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionTarget.h"
#include "game/multiplayer/protocol.h"
#include "vessa/Entity.h"

#include <cmath>

namespace game {

namespace {

// Both are far beyond what any scene needs. Hit tests follow a whole step, so they must not be given an endless one.
constexpr double maxCoordinate = 1e6, maxRate = 1e5;

KeyedObject keyedPoint(Point point) {
    return KeyedObject().putFloat(protocol::KEY_X, point.x).putFloat(protocol::KEY_Y, point.y);
}

// Gives a point only if both coordinates are present and within the limit, which itself still
// passes. A null object is accepted, so the result of getObject() can be passed in directly.
std::optional<Point> readPoint(const KeyedObject* object, std::string_view keyX, std::string_view keyY, double limit) {
    if (!object) return std::nullopt;
    const std::optional<float> x = object->getFloat(keyX), y = object->getFloat(keyY);
    if (!x || !y || std::abs(*x) > limit || std::abs(*y) > limit) return std::nullopt;
    return Point{*x, *y};
}

} // namespace

KeyedObject playerUpdate(const Entity& avatar, double moveTime, LastSent& lastSent) {
    const Point position = avatar.get<Spatial>()->position();
    const Motion& motion = *avatar.get<Motion>();
    const LastSent::Rates rates{motion.velocity, motion.acceleration};
    KeyedObject update;
    // Both fields start empty and equal no real value, so the first call always reports. An avatar
    // that then stands still yields empty updates. A new target alone does not count as a change.
    if (lastSent.last_sent_spatial == position && lastSent.last_sent_motion == rates) return update;

    // Recorded when the update is built, not when it is sent. If the caller drops the update, its
    // movement must go through inheritMovement(), because the next call will see no change.
    lastSent = {.last_sent_spatial = position, .last_sent_motion = rates};
    putMovement(update, {.position = position,
                         .velocity = motion.velocity,
                         .acceleration = motion.acceleration,
                         .target = avatar.get<MotionTarget>()->target(),
                         .moveToTarget = avatar.get<MotionControl>()->moveToTarget,
                         .moveTime = moveTime});
    return update;
}

void putMovement(KeyedObject& update, const AvatarMovement& movement) {
    using namespace protocol;
    update.putObject(KEY_SPATIAL, keyedPoint(movement.position));
    // Velocity uses the same key texts as position, "x" and "y", so the two must stay in separate
    // nested objects.
    update.putObject(KEY_MOTION, KeyedObject()
                                     .putFloat(KEY_VELOCITY_X, movement.velocity.x)
                                     .putFloat(KEY_VELOCITY_Y, movement.velocity.y)
                                     .putFloat(KEY_ACCEL_X, movement.acceleration.x)
                                     .putFloat(KEY_ACCEL_Y, movement.acceleration.y));
    update.putObject(KEY_TARGET, keyedPoint(movement.target)
                                     .putBool(KEY_MOVE_TO_TARGET, movement.moveToTarget)
                                     .putFloat(KEY_MOVE_TIME, movement.moveTime));
}

std::optional<AvatarMovement> readMovement(const KeyedObject& update) {
    using namespace protocol;
    const KeyedObject* motion = update.getObject(KEY_MOTION);
    const auto position = readPoint(update.getObject(KEY_SPATIAL), KEY_X, KEY_Y, maxCoordinate);
    const auto velocity = readPoint(motion, KEY_VELOCITY_X, KEY_VELOCITY_Y, maxRate);
    const auto acceleration = readPoint(motion, KEY_ACCEL_X, KEY_ACCEL_Y, maxRate);
    // These three are required together, while the target below is optional and keeps its defaults
    // if it is missing or out of range.
    if (!position || !velocity || !acceleration) return std::nullopt;

    AvatarMovement movement{.position = *position, .velocity = *velocity, .acceleration = *acceleration};
    const KeyedObject* walk = update.getObject(KEY_TARGET);
    if (const auto target = readPoint(walk, KEY_X, KEY_Y, maxCoordinate)) {
        movement.target = *target;
        // `walk` cannot be null here, since readPoint() returns nothing for a null object.
        movement.moveToTarget = walk->getBool(KEY_MOVE_TO_TARGET).value_or(false);
        movement.moveTime = walk->getFloat(KEY_MOVE_TIME).value_or(0);
    }
    return movement;
}

void inheritMovement(KeyedObject& successor, const KeyedObject& discarded) {
    // A movement that cannot be read counts as none and is overwritten.
    if (readMovement(successor)) return;
    // If an avatar stops at x = 300 and that update is dropped, the next one is empty; the copy
    // still brings it to 300. Only the movement is copied, not the stamp or other keys.
    if (const auto movement = readMovement(discarded)) putMovement(successor, *movement);
}

} // namespace game
