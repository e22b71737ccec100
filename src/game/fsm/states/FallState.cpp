/*
 * Keeps a running spin going in the air, and leaves for HURT or CLIMB before it looks for ground
 * or water.
 */
#include "game/fsm/states/FallState.h"

namespace game {

void FallState::start() {
    if (!control().spinning()) setAnim(Anim::Fall);
    control().ignoreVelocityDirection = true;
    setMovement(CharacterMovement::AIR);
}

void FallState::update(double) {
    if (enterFirst({HURT, CLIMB})) {
        node->motionControl->moveToTarget = false;
    } else if (onPlatform()) {
        if (speed() > control().runSpeed) directionByVelocity();
        enter(LAND);
    } else if (applies(SWIM)) {
        // Water also leads to LAND, which plays its own landing for it.
        node->motionControl->moveToTarget = false;
        enter(LAND);
    }
}

} // namespace game
