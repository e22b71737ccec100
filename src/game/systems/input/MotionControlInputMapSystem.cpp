#include "game/systems/input/MotionControlInputMapSystem.h"

namespace game {

// Enough for the motion steps to notice it, and for what follows the pointer to get there.
static constexpr double shortestPress = 0.1;

void MotionControlInputMapSystem::updateNode(MotionControlInputMapNode& node, double) {
    MotionControl& control = *node.motionControl;
    control.inputStateChange = false;
    if (inputs_->empty()) return;
    if (control.lockInput) return;
    const Input& input = *inputs_->head()->input;
    const bool active = input.inputActive || input.pressAge < shortestPress;
    control.inputStateChange = control.inputActive != active || input.pressAge == 0;
    control.inputActive = control.inputStateDown = active;
}

} // namespace game
