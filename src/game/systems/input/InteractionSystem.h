#pragma once
#include "engine/components/Interaction.h"
#include "game/systems/input/InputMapSystem.h"
#include "vessa/GameSystem.h"

namespace game {

struct InteractionNode : Node {
    Slot<Interaction> interaction;
};

// Dispatches buffered pointer and key events to entities. A sleeping entity receives them when it wakes, but no tap acts
// after a lock or a popup that has come in between.
class InteractionSystem : public GameSystem<InteractionNode> {
public:
    InteractionSystem() : GameSystem(SystemPriorities::update) {}
    void update(double time) override;

private:
    void updateNode(InteractionNode&, double time) override;
    void nodeRemoved(InteractionNode& node) override { node.interaction->removeAll(); }
    Nodes<InputNode> inputs_{this};
    int interruptions_ = 0;
};

} // namespace game
