/*
 * Swims while the water carries the character, and hands over to DIVE where it is too thin or does
 * not float it. At the surface the speed chooses between swimming and treading water; below it the
 * character swims.
 */
#include "game/fsm/states/SwimState.h"

namespace game {

void SwimState::start() {
    constexpr double minDensityToSwimOn = 0.8;
    if (node->waterCollider->densityHit < minDensityToSwimOn) return enter(DIVE);
    moveFacingForward(CharacterMovement::GROUND);
    setStroke(speed() >= control().swimSpeed);
}

void SwimState::update(double time) {
    if (enterFirst({HURT})) return;
    const bool atSurface = node->waterCollider->surface;
    if (onPlatform() && (!inWater() || atSurface)) return transitionToPlatform();
    if (!inWater()) {
        // Contact with a wall keeps it in this state even out of the water.
        if (!node->wallCollider->isHit) enter(FALL);
        return;
    }
    if (atSurface && jumpFromSurface(time)) return;
    if (!node->waterCollider->floats) return enter(DIVE);

    const bool swimming = !atSurface || speed() >= control().swimSpeed;
    // swimming_ stays unchanged until the timeline has looped, so the change is tried again in
    // each step.
    if (swimming != swimming_ && node->timeline->looped) setStroke(swimming);
}

bool SwimState::jumpFromSurface(double) { return enterFirst({JUMP}); }

void SwimState::setStroke(bool swimming) {
    swimming_ = swimming;
    setAnim(swimming ? Anim::Swim : Anim::SwimTread);
}

void SwimState::transitionToPlatform() {
    enter(speed() >= control().runSpeed ? RUN : speed() >= control().walkSpeed ? WALK : STAND);
}

} // namespace game
