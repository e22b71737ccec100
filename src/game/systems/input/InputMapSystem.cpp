/*
 * Turns buffered presses and releases into signals, then refreshes the pointer's target.
 */
#include "game/systems/input/InputMapSystem.h"

namespace game {

void InputMapSystem::updateNode(InputNode& node, double time) {
    Input& input = *node.input;
    input.pressAge = std::exchange(input.pressBegan, false) ? 0 : input.pressAge + time;
    // The lock is tested first, so a change that arrives while input is locked stays pending and
    // is signalled after the lock lifts.
    if (!input.lockInput && std::exchange(input.inputStateChange, false)) {
        input.inputActive = input.inputStateDown;
        (input.inputActive ? input.inputDown : input.inputUp).dispatchInTurns(input);
    }
    if (input.lockPosition || !input.container()) return;
    constexpr Point noPointer{5, 5}; // The display reports this position when there is no pointer.
    input.target = input.container()->pointer();
    input.offscreen = input.target == noPointer;
}

} // namespace game
