/*
 * Sets moveToTarget from one of two sources: a forced target, which holds until it is reached, or
 * the player's input, which counts while it points away from the character. A forced target wins
 * even when input is locked. Following one may also mean falling through a platform, for which the
 * ground below is probed first.
 */
#include "game/systems/character/CharacterMotionControlSystem.h"

#include "engine/util/PlatformUtils.h"

namespace game {

namespace {

// Target delta and edge box are both relative to the character, so they compare directly.
bool pointsAtCharacter(const CharacterMotionControlNode& node) {
    const Point delta = node.motionTarget->targetDelta;
    const Rectangle& box = node.edge->rectangle;
    return std::abs(delta.x) < node.charMotionControl->inputDeadzoneX() && box.top() < delta.y &&
           delta.y < box.bottom();
}

// Both flags go together: a leftover ignoreNextHit would let the character fall through its next
// platform.
void stopDropping(CharacterMotionControlNode& node) {
    if (!node.destination->ignorePlatformTarget || !node.platformCollider) return;
    node.destination->ignorePlatformTarget = node.platformCollider->ignoreNextHit = false;
}

} // namespace

// Returns whether the painted ground under the character's feet reaches down to its target.
bool CharacterMotionControlSystem::liesInGround(const CharacterMotionControlNode& node) const {
    constexpr double sink = 10, spacing = 4; // The feet rest within this distance of the surface.
    if (ground_->empty()) return false;
    const BitmapHitArea& area = *ground_->head()->area;
    const double x = area.fold(node.motion->x), feet = node.motion->y + node.edge->rectangle.bottom();
    const double depth = node.motionTarget->targetDelta.y - node.edge->rectangle.bottom();
    // A target 30 below the feet is probed at 10, 14, 18, 22 and 26. The lower limit of 20 ensures
    // three probes even for a nearer one.
    for (double below = sink; below < std::max(depth, 2 * sink); below += spacing)
        if (!area.hitOf(area.colorAt({x, feet + below}), true)) return false;
    return true;
}

// A character that has come to rest directly above its target drops through the platform on which it stands. Something
// that is painted in front of the ground is reached from above.
void CharacterMotionControlSystem::dropToTarget(CharacterMotionControlNode& node) const {
    constexpr double restingSpeed = 20, minDrop = 40;
    MotionTarget& target = *node.motionTarget;
    if (!node.platformCollider || !target.minTargetDelta || node.motion->velocity.length() >= restingSpeed) return;
    const bool above = std::abs(target.targetDelta.x) < target.minTargetDelta->x && target.targetDelta.y > minDrop;
    const bool blocked = above && liesInGround(node);
    // Raising the target to the character's own height ends the attempt to get down to it.
    if (blocked) target.setTarget({notGiven, node.motion->y});
    // Written on both outcomes, so that a permission from an earlier frame lapses once the target
    // is no longer below.
    node.platformCollider->ignoreNextHit = above && !blocked;
}

void CharacterMotionControlSystem::followOrder(CharacterMotionControlNode& node) const {
    MotionControl& control = *node.motionControl;
    control.moveToTarget = !node.motionTarget->targetReached;
    Destination* order = node.destination;
    if (!order) return;
    if (!order->active()) stopDropping(node);
    else if (!order->lockControl && control.inputStateChange && control.inputStateDown) {
        // A fresh press breaks off the order, unless the order locks control. Any drop in progress
        // is called off with it.
        order->interrupt = true;
        stopDropping(node);
    } else if (control.moveToTarget && order->ignorePlatformTarget) dropToTarget(node);
}

void CharacterMotionControlSystem::updateNode(CharacterMotionControlNode& node, double) {
    MotionControl& control = *node.motionControl;
    if (control.inputStateDown && !PlatformUtils::onTouchDevice()) node.charMotionControl->allowAutoTarget = true;
    if (control.forceTarget) followOrder(node);
    else if (!control.lockInput) control.moveToTarget = control.inputActive && !pointsAtCharacter(node);
    // Releasing the pointer leaves the flag as it was; here it takes a forced target or locked
    // input to clear it.
    if (control.forceTarget || control.lockInput) control.steeredByPress = false;
    else if (control.moveToTarget) control.steeredByPress = true;
}

} // namespace game
