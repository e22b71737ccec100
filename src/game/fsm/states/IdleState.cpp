/*
 * Plays one random animation to its last frame and then stands, unless a hazard, a fall or a
 * target comes first.
 */
#include "game/fsm/states/IdleState.h"

#include "engine/util/ArrayUtils.h"
#include "engine/util/Utils.h"

namespace game {

void IdleState::init(std::vector<Anim> animations, int base, int range) {
    // start() picks from this list and needs at least one entry.
    assert(!animations.empty());
    idleAnimations = std::move(animations);
    delayBase = base;
    delayRange = range;
}

// The defaults 300 and 200 give a delay from 300 to 500.
int IdleState::getDelay() const { return static_cast<int>(Utils::randNumInRange(delayBase, delayBase + delayRange)); }

void IdleState::start() {
    current_ = ArrayUtils::getRandomElement(idleAnimations);
    setAnim(current_);
    moveFacingForward(CharacterMovement::GROUND);
}

void IdleState::update(double) {
    if (enterFirst({HURT, FALL})) return;
    if (hasTarget()) enterFirst({JUMP, DUCK, WALK});
    else if (atLastFrame(current_)) enter(STAND);
}

} // namespace game
