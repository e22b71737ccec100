/*
 * Sorts presses into holds and taps before the character moves. A hold sets off towards the target
 * as StandState does, while a tap is acted on after its release by jumpToTap(), which ducks, walks
 * or jumps. A forced target skips the wait.
 */
#include "game/fsm/states/TouchStandState.h"

#include "game/util/MotionUtils.h"

namespace game {

void TouchStandState::start() {
    StandState::start();
    setMovement(CharacterMovement::NONE);
    press_.reset();
}

void TouchStandState::update(double time) {
    control().waitingForRelease = false;
    if (enterFirst({HURT, FALL})) return;
    // Read and cleared in one step, so a tap made during the landing counts once.
    const bool tappedBefore = std::exchange(control().tappedInLanding, false);
    if (!hasTarget())
        return press_.takeTap() || tappedBefore ? jumpToTap() : setMovement(CharacterMovement::GROUND_FRICTION);

    if (node->motionControl->forceTarget) {
        if (!enterFirst({JUMP, DUCK, PUSH, WALK})) setMovement(CharacterMovement::GROUND);
        return;
    }
    setMovement(CharacterMovement::NONE);
    // At 0.05 s a step, the press counts as a hold from about its third step.
    if (!press_.held(time)) control().waitingForRelease = true;
    else if (!setOff()) setMovement(CharacterMovement::GROUND);
}

void TouchStandState::jumpToTap() {
    if (inputHeld() || !node->motionControl->steeredByPress || tapIsOnCharacter())
        return setMovement(CharacterMovement::GROUND);
    if (tapsLadderBelow()) return enter(DUCK);
    // toTarget() is relative to the character, and the area is tested with an absolute point.
    const Point tapped = node->spatial->position() + toTarget();
    if (control().tapsWalkIn.contains(tapped)) {
        const Ref<Destination> walk = MotionUtils::moveToTarget(node->entity, {tapped.x, node->spatial->y});
        walk->motionToZero.push_back(Motion::X);
        walk->ignorePlatformTarget = false;
        return;
    }
    if (!node->fsmControl->hasType(JUMP)) return;
    node->motion->zeroMotion(Motion::X);
    control().jumpTargetTrigger = true;
    enter(JUMP);
}

bool TouchStandState::tapIsOnCharacter() const {
    const Rectangle& box = node->edge->rectangle;
    // With a box from -100 to 50, a y between -50 and 100 counts as on the character.
    return std::abs(toTarget().x) < 4 * control().inputDeadzoneX() && toTarget().y > box.top() / 2 &&
           toTarget().y < 2 * box.bottom();
}

} // namespace game
