/*
 * Redraws an active button only after a change, by choosing a timeline frame from its selection
 * and state.
 */
#include "game/systems/ui/ButtonSystem.h"

namespace game {

void ButtonSystem::updateNode(ButtonNode& node, double) {
    Button& button = *node.button;
    if (!button.active || !button.invalidate_) return;
    node.timeline->gotoAndStop((button.selected_ ? "selected_" : "") + button.state_);
    // Returning early leaves both invalidation flags set, so a reactivated button is drawn again.
    if (button.disabled_) {
        button.active = false; // Enabling the button reactivates it.
        node.entity->remove<ToolTipActive>();
        return;
    }
    if (button.disableInvalidate_ && node.toolTip) node.entity->getOrAdd<ToolTipActive>();
    button.invalidate_ = button.disableInvalidate_ = false;
}

} // namespace game
