/*
 * Watches for a tap while the landing of LandState runs, and leaves it for STAND once no spin is
 * left.
 */
#include "game/fsm/states/TouchLandState.h"

namespace game {

void TouchLandState::start() {
    control().tappedInLanding = false;
    press_.reset();
    if (inputHeld()) press_.held(PressTimer::CLICK_DELAY); // It has begun before, and steered the jump.
    LandState::start();
}

void TouchLandState::update(double time) {
    if (inputHeld()) press_.held(time);
    else {
        // The flag outlasts the spin, and takeTap() uses up a tap made off the platform too.
        control().tappedInLanding |= press_.takeTap() && onPlatform();
        press_.reset();
    }
    if (control().tappedInLanding && !control().spinning()) enter(STAND);
    else LandState::update(time);
}

} // namespace game
