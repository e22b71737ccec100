#include "game/systems/input/InputMapSystem.h"

namespace game {

void InputMapSystem::updateNode(InputNode& node, double) {
    Input& input = *node.input;
    if (!input.lockInput && std::exchange(input.inputStateChange, false)) {
        input.inputActive = input.inputStateDown;
        (input.inputActive ? input.inputDown : input.inputUp).dispatchInTurns(input);
    }
    if (input.lockPosition || !input.container()) return;
    constexpr Point nowhere{5, 5}; // how the display tells that there is no pointer
    input.target = input.container()->pointer();
    input.offscreen = input.target == nowhere;
}

} // namespace game
