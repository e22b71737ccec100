#include "game/systems/input/MotionControlInputMapSystem.h"

namespace game {

void MotionControlInputMapSystem::updateNode(MotionControlInputMapNode& node, double) {
    MotionControl& control = *node.motionControl;
    control.inputStateChange = false;
    if (control.lockInput || inputs_->empty()) return;
    const Input& input = *inputs_->head()->input;
    control.inputStateChange = control.inputActive != input.inputActive;
    control.inputActive = input.inputActive;
    control.inputStateDown = input.inputStateDown;
}

} // namespace game
