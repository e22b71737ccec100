#include "game/systems/input/MotionControlInputMapSystem.h"

namespace game {

void MotionControlInputMapSystem::updateNode(MotionControlInputMapNode& node, double) {
    MotionControl& control = *node.motionControl;
    control.inputStateChange = false;
    if (inputs_->empty()) return;
    Input& input = *inputs_->head()->input;
    const bool newPress = input.newPress;
    if (control.lockInput) return;
    control.newPress |= newPress;
    control.inputStateChange = control.inputActive != input.inputActive;
    control.inputActive = input.inputActive;
    control.inputStateDown = input.inputStateDown;
}

} // namespace game
