#pragma once
#include "game/fsm/FSMControl.h"
#include "vessa/GameSystem.h"

namespace game::examples {

class CustomCharacterComponent : public Component {};

struct CustomCharacterNode : Node {
    Slot<CustomCharacterComponent> customCharacter;
    Slot<FSMControl> fsmControl;
};

// The place where a custom character would choose its frames by its state. This one's art has a single frame.
class CustomCharacterAnimationSystem : public GameSystem<CustomCharacterNode> {
    void updateNode(CustomCharacterNode&, double) override {}
};

} // namespace game::examples
