/*
 * Decides when touch input takes a swimmer out of the water: a tap without a target, or a hold or
 * forced target with one.
 */
#include "game/fsm/states/TouchSwimState.h"

namespace game {

void TouchSwimState::start() {
    press_.reset();
    SwimState::start();
}

void TouchSwimState::update(double time) {
    // Each update starts clear; jumpFromSurface sets it again.
    control().waitingForRelease = false;
    SwimState::update(time);
}

bool TouchSwimState::jumpFromSurface(double time) {
    if (!hasTarget()) {
        if (!press_.takeTap() || !enterFirst({JUMP})) return false;
        control().jumpTargetTrigger = true;
        return true;
    }
    if (node->motionControl->forceTarget || press_.held(time)) return enterFirst({JUMP});
    control().waitingForRelease = true;
    return false;
}

} // namespace game
