#include "game/scenes/future/shared/popups/ExhibitionDisplay.h"

namespace game::future {

ExhibitionDisplay::ExhibitionDisplay(const std::string& character, Point corner)
    : Popup({.art = "scenes/future/shared/popups/" + character + "Display", .layout = FIT}) {
    darkenBackground = true; // Nothing shows of it, but it takes the taps beside the case.
    darkenAlpha = 0;
    transitionIn = {.startPos = corner, .startScale = 0.289};
    transitionOut = transitionIn->duplicateSwitch();
}

void ExhibitionDisplay::build() { closeButton = loadCloseButton({}, groupContainer); }

void ExhibitionDisplay::closing() { ScriptedGroup::remove(closeButton); }

} // namespace game::future
