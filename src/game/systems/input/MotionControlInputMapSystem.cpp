#include "game/systems/input/MotionControlInputMapSystem.h"

#include "platform/display/Stage.h"

namespace game {

// Enough for the motion steps to notice it, and for what follows the pointer to get there.
static constexpr double shortestPress = 0.1;

// The second half of a double tap on somebody must not end the walk there, though the view may have moved under the
// finger.
static bool endsDoubleTap(const Input& input) {
    const Ref<Stage> stage = input.container() ? input.container()->stage() : nullptr;
    return stage && stage->press().repeats();
}

// Whoever is paused does not notice when the finger lifts.
static void forgetPress(MotionControl& control) {
    control.steeredByPress = false;
    if (!control.lockInput) control.inputActive = false;
}

void MotionControlInputMapSystem::update(double time) {
    const int interruptions = inputs_->empty() ? interruptions_ : inputs_->head()->input->interruptions;
    if (std::exchange(interruptions_, interruptions) != interruptions)
        for (MotionControlInputMapNode& node : nodeList) forgetPress(*node.motionControl);
    GameSystem::update(time);
}

void MotionControlInputMapSystem::updateNode(MotionControlInputMapNode& node, double) {
    MotionControl& control = *node.motionControl;
    control.inputStateChange = false;
    if (inputs_->empty()) return;
    if (control.lockInput) return;
    const Input& input = *inputs_->head()->input;
    const bool active = input.inputActive || input.pressAge < shortestPress;
    const bool changes = control.inputActive != active || input.pressAge == 0;
    control.inputStateChange = changes && !(control.forceTarget && endsDoubleTap(input));
    control.inputActive = control.inputStateDown = active;
}

} // namespace game
