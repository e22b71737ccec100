/*
 * Compares the facing with that of the step before, and leaves for WALK on a turn or for STAND at
 * the end.
 */
#include "game/fsm/states/SkidState.h"

namespace game {

void SkidState::start() {
    setAnim(Anim::Skid);
    control().ignoreVelocityDirection = false;
    facedLeft_ = node->spatial->scaleX > 0;
    setMovement(CharacterMovement::GROUND);
}

void SkidState::update(double) {
    const bool facesLeft = node->spatial->scaleX > 0;
    const bool turned = std::exchange(facedLeft_, facesLeft) != facesLeft;
    if (enterFirst({HURT, FALL, JUMP})) return;
    if (turned) enter(WALK);
    else standWhenStopped();
}

void SkidState::standWhenStopped() {
    if (groundHasFriction() ? speed() != 0 : !atLastFrame(Anim::Skid)) return;
    // The animation can end while the character still slides.
    node->motion->velocity.x = 0;
    enter(STAND);
}

} // namespace game
