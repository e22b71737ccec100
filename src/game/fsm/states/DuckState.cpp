/*
 * Takes the character down and up again in stages kept in stage_. start() chooses between a roll
 * and a plain crouch, update() waits for it to end and rests in Wait while check() holds, and
 * beginUp() plays the way back. A hazard or the loss of the platform ends every stage at once.
 */
#include "game/fsm/states/DuckState.h"

#include "platform/base/trace.h"

namespace game {

bool DuckState::check() { return !node->motionControl->forceTarget && hasTarget() && targetIsBelow(); }

void DuckState::start() {
    control().ignoreVelocityDirection = false;
    setMovement(CharacterMovement::NONE);
    const double minRollDistance = 0.05 * node->viewport->width();
    // With a viewport 1000 wide, a target 80 to the side gives a roll of strength 1.6, one at 300
    // is capped at strength 2, and one at 40 gives the plain crouch.
    const double distance = std::min(std::abs(toTarget().x), 2 * minRollDistance);
    const bool spins = control().spinning() || distance > minRollDistance;
    if (control().spinning()) finishSpin();
    else if (spins) roll(distance / minRollDistance);
    setAnim(spins ? Anim::DuckSpin : Anim::DuckDown);
    stage_ = spins ? Stage::Spin : Stage::Down;
}

void DuckState::roll(double strength) {
    control().setSpinning(true);
    control().spinCount = 1;
    control().spinSpeed = control().duckRotation;
    // At walking speed or faster the roll keeps the momentum it has.
    if (speed() >= control().walkSpeed) return;
    resetMotion();
    node->motion->friction.x = control().duckFriction;
    node->motion->velocity.x = std::copysign(control().duckSpeed * strength, toTarget().x);
}

void DuckState::update(double) {
    if (node->hazardCollider->isHit) return enter(HURT);
    if (!onPlatform()) return enter(FALL);
    switch (stage_) {
    case Stage::Down:
        if (!atLastFrame(Anim::DuckDown)) return;
        [[fallthrough]];
    case Stage::Wait:
        stayDown();
        if (tapsLadderBelow()) node->platformCollider->ignoreNextHit = true;
        else if (!check()) beginUp();
        return;
    case Stage::Spin:
        if (control().spinStopped) check() ? stayDown() : beginUp();
        return;
    case Stage::Up:
        // The flag is cleared as it is read, and RUN and WALK are not tried before the animation
        // has ended.
        if (!std::exchange(control().animEnded, false) || enterFirst({RUN, WALK})) return;
        node->motion->velocity.x = node->motion->acceleration.x = 0;
        return enter(STAND);
    }
}

void DuckState::stayDown() {
    stage_ = Stage::Wait;
    node->motion->velocity.x = node->motion->acceleration.x = node->motion->friction.x = 0;
}

void DuckState::beginUp() {
    stage_ = Stage::Up;
    // NOTIFY_END is needed here, since Stage::Up waits for animEnded.
    if (isPlaying(Anim::DuckDown)) return setAnim(Anim::DuckUp, NOTIFY_END);
    if (isPlaying(Anim::DuckSpin)) return setAnim(Anim::DuckSpinUp, NOTIFY_END);
    trace("Error :: DuckState :: beginUp :: Not coming from a valid animation.");
    enter(STAND);
}

} // namespace game
