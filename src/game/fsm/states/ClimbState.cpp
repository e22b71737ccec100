#include "game/fsm/states/ClimbState.h"

namespace game {

void ClimbState::start() {
    constexpr double stepUp = 5;
    Motion& motion = *node->motion;
    setAnim(Anim::Climb);
    control().ignoreVelocityDirection = false;
    setMovement(CharacterMovement::CLIMB);
    motion.zeroMotion(Motion::X);
    motion.zeroMotion(Motion::Y);
    motion.friction.x = 0;
    motion.y = motion.y - stepUp;
    press_.reset();
    // It may take some grips to get over the edge. Whoever can't, at a rope that leads nowhere, stays at its end.
    constexpr int mostGrips = 10;
    grips_ = control().climbsOn ? grips_ + 1 : 0;
    if (inputHeld() || grips_ > mostGrips) control().climbsOn = 0;
    else if (grips_ == 0) control().climbsOn = tappedWay();
    if (control().spinning()) {
        control().spinSpeed = control().spinLandRotation;
        control().spinEnd = true;
    }
}

void ClimbState::update(double time) {
    if (inputHeld()) {
        control().climbsOn = 0;
        press_.held(time);
    } else {
        if (press_.takeTap()) control().climbsOn = tappedWay();
        press_.reset();
    }
    if (enterFirst({HURT})) return;
    const Motion& motion = *node->motion;
    // Once it turns back up, the floor through which it came down carries it again.
    if (motion.velocity.y < 0) node->platformCollider->ignoreNextHit = false;
    if (!check()) return enter(FALL);
    control().climbingUp = motion.velocity.y < 0 && motion.acceleration.y >= 0;
    if (control().climbingUp) setAnim(Anim::Climb);
    else if (motion.velocity.y > 0) setAnim(Anim::ClimbDown);
}

} // namespace game
