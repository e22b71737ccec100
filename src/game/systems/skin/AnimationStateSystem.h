#pragma once
#include "game/components/skin/State.h"
#include "vessa/GameSystem.h"

namespace game {

struct StateNode : Node {
    Slot<State> state;
};

// Passes the changed states of skin parts on to the parts that depend on them.
class AnimationStateSystem : public GameSystem<StateNode> {
public:
    AnimationStateSystem() : GameSystem(SystemPriorities::update, FixedTimestep::animation) {}

private:
    void updateNode(StateNode&, double time) override;
};

} // namespace game
