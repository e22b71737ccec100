#pragma once
#include "game/components/input/Input.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct InputNode : Node {
    Slot<Input> input;
};

// Applies what the pointer did since the last frame, before all other systems.
class InputMapSystem : public ListIteratingSystem<InputNode> {
    void updateNode(InputNode&, double time) override;
};

} // namespace game
