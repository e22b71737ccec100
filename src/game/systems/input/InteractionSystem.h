#pragma once
#include "engine/components/Interaction.h"
#include "game/systems/input/InputMapSystem.h"
#include "vessa/GameSystem.h"

namespace game {

struct InteractionNode : Node {
    Slot<Interaction> interaction;
};

// Dispatches buffered pointer and key events to entities. A sleeping entity receives them when it wakes.
class InteractionSystem : public GameSystem<InteractionNode> {
public:
    InteractionSystem() : GameSystem(SystemPriorities::update) {}

private:
    void updateNode(InteractionNode&, double time) override;
    void nodeRemoved(InteractionNode& node) override { node.interaction->removeAll(); }
    Nodes<InputNode> inputs_{this};
};

} // namespace game
