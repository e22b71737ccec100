/*
 * Carries one movement order from its start to its end. `begin` releases whoever awaited the
 * previous order, `ends` queues waiters while an order is active, and `notifyEnd` completes them
 * in a later turn.
 */
#include "game/components/motion/Destination.h"

#include "platform/base/Loop.h"

namespace game {

void Destination::begin(Use use, bool lock) {
    notifyEnd();
    useType_ = use;
    lockControl = lock;
    begun = interrupt = false;
    // No real point equals this goal, so progress towards the old one is not carried over.
    goal = {notGiven, notGiven};
}

Done Destination::ends() {
    if (!active()) return Done::already();
    return waiting_.emplace_back();
}

void Destination::notifyEnd() {
    // The list is emptied first, so a result requested afterwards belongs to the next order.
    for (const Done& done : std::exchange(waiting_, {})) later(done.finisher());
}

void Destination::setDirectionOnReached(std::string_view face) {
    directionTarget_ = std::nullopt;
    directionFace_ = face;
}

void Destination::setDirectionOnReached(Point towards) {
    directionTarget_ = towards;
    directionFace_.clear();
}

// Art faces left by default, so a negative scaleX faces right.
void Destination::turn(Spatial& spatial) const {
    // With a target at x 300 and the entity at 100, deltaX is 200, so a scaleX of 1 becomes -1. A
    // deltaX of 0 without a face turns nothing.
    const double deltaX = directionTarget_ ? directionTarget_->x - spatial.x : 0;
    const bool right = deltaX > 0 || directionFace_ == "right", left = deltaX < 0 || directionFace_ == "left";
    if ((right && spatial.scaleX > 0) || (left && spatial.scaleX < 0)) spatial.scaleX *= -1;
}

// Waiting results stay queued here; only `notifyEnd` completes them.
void Destination::reset() {
    useType_ = Use::NONE;
    lockControl = interrupt = ignorePlatformTarget = false;
    directionTarget_ = std::nullopt;
    directionFace_.clear();
    motionToZero.clear();
    validCharStates.clear();
}

} // namespace game
