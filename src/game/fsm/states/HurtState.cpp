/*
 * Throws the character into a spin and holds the player's input until the state is left. Out of
 * water it ends with a landing; in water it also ends when the hazard's interval has run out.
 */
#include "game/fsm/states/HurtState.h"

namespace game {

void HurtState::start() {
    constexpr double HAZARD_INTERVAL_WATER = 1;
    HazardCollider& hazard = *node->hazardCollider;
    // Left set, it would make check() hold again and restart the state from the next one.
    hazard.isHit = false;
    control().spinSpeed = control().spinJumpRotation;
    control().setSpinning(true);
    control().spinEnd = false;
    control().ignoreVelocityDirection = true;
    setAnim(Anim::Hurt);
    // lockPasses marks a lock that this state has taken itself, so exit() leaves one that was
    // there before.
    if (!std::exchange(node->motionControl->lockInput, true)) node->motionControl->lockPasses = true;
    node->motionControl->moveToTarget = false;
    setMovement(CharacterMovement::NONE);
    inWater_ = applies(SWIM);
    if (inWater_ && hazard.interval <= 0) hazard.interval = HAZARD_INTERVAL_WATER;
}

void HurtState::update(double) {
    const bool sinking = node->motion->velocity.y >= 0;
    inWater_ = inWater_ && inWater();
    if (!inWater_) {
        setMovement(CharacterMovement::AIR);
        if (sinking && (onPlatform() || applies(SWIM))) enter(LAND);
    } else if (sinking && onPlatform()) enter(LAND);
    else if (node->hazardCollider->interval <= 0) {
        control().spinEnd = true;
        enter(SWIM);
    }
}

void HurtState::exit() {
    if (std::exchange(node->motionControl->lockPasses, false)) node->motionControl->lockInput = false;
}

} // namespace game
