/*
 * Decides whether a character heads for its target. Under forceTarget it walks until the target is
 * reached, and a fresh press may interrupt its order; otherwise it follows the held pointer. A
 * locked control without forceTarget keeps its last decision.
 */
#include "game/systems/motion/CharacterMotionControlSystem.h"

#include "engine/util/PlatformUtils.h"

namespace game {

namespace {

bool pointsAtCharacter(const CharacterMotionControlNode& node) {
    // A pointer held on the character itself must not make it walk. The dead zone sets the width
    // of that area, the edge its height.
    const Point delta = node.motionTarget->targetDelta;
    const Rectangle& box = node.edge->rectangle;
    return std::abs(delta.x) < node.charMotionControl->inputDeadzoneX() && box.top() < delta.y &&
           delta.y < box.bottom();
}

// A character that has come to rest directly above its target drops through the platform on which it stands.
void dropToTarget(CharacterMotionControlNode& node) {
    constexpr double restingSpeed = 20, minDrop = 40;
    const MotionTarget& target = *node.motionTarget;
    if (!node.platformCollider || !target.minTargetDelta || node.motion->velocity.length() >= restingSpeed) return;
    // Assigned rather than only set, so the permission ends once the target is no longer below.
    // With a minTargetDelta.x of 30, a delta of 5, 60 lets the character fall, while 5, 30 does
    // not.
    node.platformCollider->ignoreNextHit =
        std::abs(target.targetDelta.x) < target.minTargetDelta->x && target.targetDelta.y > minDrop;
}

void stopDropping(CharacterMotionControlNode& node) {
    // Without ignorePlatformTarget the collider's flag is left alone, since it was not set for
    // this order.
    if (!node.destination->ignorePlatformTarget || !node.platformCollider) return;
    node.destination->ignorePlatformTarget = node.platformCollider->ignoreNextHit = false;
}

void followOrder(CharacterMotionControlNode& node) {
    MotionControl& control = *node.motionControl;
    control.moveToTarget = !node.motionTarget->targetReached;
    Destination* order = node.destination;
    if (!order) return;
    if (!order->active()) stopDropping(node);
    else if (!order->lockControl && control.inputStateChange && control.inputStateDown) {
        // Both input flags together mean a new press, so one that is merely held does not
        // interrupt. The DestinationSystem reads this mark and ends the order.
        order->interrupt = true;
        stopDropping(node);
    } else if (control.moveToTarget && order->ignorePlatformTarget) dropToTarget(node);
}

} // namespace

void CharacterMotionControlSystem::updateNode(CharacterMotionControlNode& node, double) {
    MotionControl& control = *node.motionControl;
    // Set by a press and not cleared here, so it outlasts the press.
    if (control.inputStateDown && !PlatformUtils::onTouchDevice()) node.charMotionControl->allowAutoTarget = true;
    if (control.forceTarget) followOrder(node);
    else if (!control.lockInput) control.moveToTarget = control.inputActive && !pointsAtCharacter(node);
}

} // namespace game
