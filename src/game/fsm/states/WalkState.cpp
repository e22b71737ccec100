/*
 * Runs a walk until another state takes over, testing hurt and fall before the rest.
 */
#include "game/fsm/states/WalkState.h"

#include "game/util/SkinUtils.h"

namespace game {

void WalkState::start() {
    setAnim(walkAnim);
    moveFacingForward(CharacterMovement::GROUND);
    SkinUtils::setSkinPart(node->entity, "eyeState", "squint", {.permanent = false});
}

void WalkState::update(double) {
    if (enterFirst({HURT, FALL})) return;
    if (hasTarget() || !inputHeld()) {
        if (enterFirst({JUMP, DUCK, PUSH, RUN})) return;
    } else if (check() && groundHasFriction()) return enter(SKID);
    // Below walkSpeed the walk ends in a stand.
    if (!check()) enter(STAND);
}

} // namespace game
