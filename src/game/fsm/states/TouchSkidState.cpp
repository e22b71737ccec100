/*
 * Goes by the target instead of a turn, with JUMP before WALK.
 */
#include "game/fsm/states/TouchSkidState.h"

namespace game {

void TouchSkidState::update(double) {
    if (enterFirst({HURT, FALL})) return;
    if (hasTarget()) enter(applies(JUMP) ? JUMP : WALK);
    else standWhenStopped();
}

} // namespace game
