/*
 * Turns a movement order or the held pointer into the accelerate flag. An order keeps the entity
 * moving past a reached target as long as another follows.
 */
#include "game/systems/motion/MotionControlBaseSystem.h"

namespace game {

void MotionControlBaseSystem::updateNode(MotionControlNode& node, double) {
    MotionControl& control = *node.motionControl;
    if (control.forceTarget) {
        control.moveToTarget = !node.motionTarget->targetReached || node.motionTarget->hasNextTarget;
        Destination* order = node.destination;
        if (order && order->active() && !order->lockControl && control.inputStateChange && control.inputStateDown) {
            order->interrupt = true;
            // Until the order has been ended, accelerate keeps its last value.
            return;
        }
    } else if (!control.lockInput) control.moveToTarget = control.inputActive;
    node.motionControlBase->accelerate = control.moveToTarget;
}

} // namespace game
