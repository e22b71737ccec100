#pragma once
#include "game/components/input/Input.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct InputNode : Node {
    Slot<Input> input;
};

// Applies the pointer events buffered since the last frame. It runs before all other systems.
class InputMapSystem : public ListIteratingSystem<InputNode> {
    void updateNode(InputNode&, double time) override;
};

} // namespace game
