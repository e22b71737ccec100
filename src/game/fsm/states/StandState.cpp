/*
 * Waits for a target, and counts the steps without one down to the idle state.
 */
#include "game/fsm/states/StandState.h"

#include "game/fsm/states/IdleState.h"

namespace game {

void StandState::start() {
    // The cast gives null when the machine has no IdleState, and the counter then stays as it is.
    if (const auto* idle = dynamic_cast<IdleState*>(node->fsmControl->getState(IDLE))) idleCounter_ = idle->getDelay();
    setAnim(standAnim);
    control().ignoreVelocityDirection = false;
    control().climbsOn = 0;
    setMovement(CharacterMovement::GROUND);
}

void StandState::update(double) {
    if (enterFirst({HURT, FALL})) return;
    if (hasTarget()) setOff();
    else if (node->fsmControl->hasType(IDLE) && --idleCounter_ <= 0) enter(IDLE);
}

bool StandState::setOff() {
    // A jump from a stand takes off without any sideways motion left over.
    if (applies(JUMP)) node->motion->zeroMotion(Motion::X);
    return enterFirst({JUMP, DUCK, PUSH, WALK});
}

} // namespace game
