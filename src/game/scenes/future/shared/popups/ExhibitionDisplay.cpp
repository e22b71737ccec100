/*
 * Shows a case enlarged, with taps beside it caught by an invisible background, and lifts the
 * detector above it for as long as it shrinks.
 */
#include "game/scenes/future/shared/popups/ExhibitionDisplay.h"

#include "game/scenes/future/shared/THD.h"

namespace game::future {

ExhibitionDisplay::ExhibitionDisplay(const std::string& character, Point corner, const Ref<THD>& detector)
    : Popup({.art = "scenes/future/shared/popups/" + character + "Display", .layout = FIT}), detector_(detector) {
    darkenBackground = true; // Nothing shows of it, but it takes the taps beside the case.
    darkenAlpha = 0;
    transitionIn = {.startPos = corner, .startScale = 0.289};
    transitionOut = transitionIn->duplicateSwitch();
}

void ExhibitionDisplay::build() { closeButton = loadCloseButton({}, groupContainer); }

void ExhibitionDisplay::closing() {
    ScriptedGroup::remove(closeButton);
    detector_->bringForward();
}

// Undoes the lift from closing(), once the popup goes away.
void ExhibitionDisplay::destroy() {
    detector_->bringForward(false);
    Popup::destroy();
}

} // namespace game::future
