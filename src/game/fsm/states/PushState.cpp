/*
 * Holds the pushing pose until the target is gone, lies on the other side or calls for a jump or a
 * duck.
 */
#include "game/fsm/states/PushState.h"

namespace game {

void PushState::start() {
    const WallCollider& wall = *node->wallCollider;
    setAnim(Anim::Push);
    // A positive scaleX faces left, so equal signs mean that the character has its back to the
    // wall.
    if (wall.direction * node->spatial->scaleX > 0) node->spatial->scaleX = -node->spatial->scaleX;
    if (wall.isHit) moveFacingForward(CharacterMovement::NONE);
    else moveFacingForward(wall.isPushing ? CharacterMovement::GROUND : node->charMovement->state());
}

void PushState::update(double) {
    if (enterFirst({HURT, FALL})) return;
    if (!hasTarget()) {
        node->motion->zeroMotion(Motion::X);
        return enter(STAND);
    }
    if (enterFirst({JUMP, DUCK})) return;
    if (toTarget().x * node->wallCollider->direction < 0) enter(applies(WALK) ? WALK : STAND);
}

} // namespace game
