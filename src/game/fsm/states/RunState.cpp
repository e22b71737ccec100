/*
 * Keeps running while the speed lasts; without a target it skids if the machine has that state, or
 * slows to a walk.
 */
#include "game/fsm/states/RunState.h"

#include "game/util/SkinUtils.h"

namespace game {

void RunState::start() {
    setAnim(runAnim);
    moveFacingForward(CharacterMovement::GROUND);
    SkinUtils::setEyeStates(node->entity, "squint", "front");
}

void RunState::update(double) {
    if (enterFirst({HURT, FALL})) return;
    // Input that is held without a target does not start a jump.
    if ((hasTarget() || !inputHeld()) && enterFirst({JUMP})) return;
    if (hasTarget()) {
        if (enterFirst({DUCK, PUSH})) return;
    } else if (node->fsmControl->hasType(SKID) && speed() >= control().skidSpeed) return enter(SKID);
    if (!check()) enter(WALK);
}

} // namespace game
