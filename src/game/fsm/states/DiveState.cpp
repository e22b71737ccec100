/*
 * Swims on until, in this order, a hazard, a platform, the lack of water or a jump at the surface
 * ends it.
 */
#include "game/fsm/states/DiveState.h"

namespace game {

void DiveState::start() {
    node->motion->acceleration.x = 0;
    setAnim(Anim::Swim);
    moveFacingForward(CharacterMovement::DIVE);
}

void DiveState::update(double) {
    if (enterFirst({HURT})) return;
    const bool submerged = inWater() && !node->waterCollider->surface;
    // A submerged character on the floor still gets away upwards, because a negative velocity.y is
    // a rise.
    if (onPlatform() && (!submerged || node->motion->velocity.y >= 0)) leaveUpright(LAND);
    else if (!inWater() && !node->wallCollider->isHit) leaveUpright(FALL);
    else if (inWater() && !submerged && applies(JUMP)) leaveUpright(JUMP);
}

void DiveState::leaveUpright(std::string_view state) {
    node->spatial->rotation = 0;
    enter(state);
}

} // namespace game
