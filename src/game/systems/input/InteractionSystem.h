#pragma once
#include "engine/components/Interaction.h"
#include "game/systems/input/InputMapSystem.h"
#include "vessa/GameSystem.h"

namespace game {

struct InteractionNode : Node {
    Slot<Interaction> interaction;
};

// Tells what the pointer and the keys did to entities. Those that sleep hear of it when they wake up.
class InteractionSystem : public GameSystem<InteractionNode> {
public:
    InteractionSystem() : GameSystem(SystemPriorities::update) {}

private:
    void updateNode(InteractionNode&, double time) override;
    void nodeRemoved(InteractionNode& node) override { node.interaction->removeAll(); }
    Nodes<InputNode> inputs_{this};
};

} // namespace game
