/*
 * Goes straight on to DUCK, RUN or WALK where that is possible, and otherwise plays a landing. A
 * spin comes first: updateSpin() waits for it to stop and then moves on or plays the landing,
 * whose end updateAnimEnd() turns into STAND or SWIM.
 */
#include "game/fsm/states/LandState.h"

namespace game {

void LandState::start() {
    // After a successful enterFirst() another state is active, so beginLanding() must not set its
    // animation over that one.
    if (onPlatform() && enterFirst({DUCK})) return;
    if (onPlatform() && !control().spinning() && !applies(JUMP) && enterFirst({RUN, WALK})) return;
    beginLanding();
}

void LandState::beginLanding() {
    spinning_ = control().spinning();

    // A spin with a target is not braked, so that it can carry on towards it.
    if (onPlatform() && !(spinning_ && hasTarget())) node->motion->friction.x = control().frictionStop;
    if (onPlatform() || applies(SWIM)) {
        if (spinning_) {
            setAnim(Anim::Spin);
            finishSpin();
        } else playLanding(onPlatform() ? Anim::Land : Anim::SwimLand);
    }
    control().ignoreVelocityDirection = true;
    setMovement(CharacterMovement::NONE);
}

void LandState::update(double) {
    if (enterFirst({HURT})) return;
    if (!onPlatform() && !applies(SWIM)) enter(FALL);
    else if (spinning_) updateSpin();
    else updateAnimEnd();
}

void LandState::updateSpin() {
    if (!control().spinStopped) return;
    if (!onPlatform()) playLanding(Anim::SwimLandSpin);
    else if (!hasTarget() || !enterFirst({DUCK, RUN, WALK})) playLanding(Anim::LandSpin);
}

void LandState::playLanding(Anim animation) {
    spinning_ = false;
    setAnim(animation, NOTIFY_END);
}

void LandState::updateAnimEnd() {
    if (!std::exchange(control().animEnded, false)) return;
    if (isPlaying(Anim::Land) || isPlaying(Anim::LandSpin)) enter(STAND);
    else if (isPlaying(Anim::SwimLand) || isPlaying(Anim::SwimLandSpin)) enter(SWIM);
}

} // namespace game
