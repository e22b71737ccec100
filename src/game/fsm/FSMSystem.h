#pragma once
#include "game/fsm/FSMControl.h"
#include "vessa/GameSystem.h"

namespace game {

struct FSMNode : Node {
    Slot<FSMControl> fsmControl;
    Slot<FSMMaster> masterFlag;
};

// Runs the state machines at the end of each motion step, so that states see the velocities and hits of that step.
class FSMSystem : public GameSystem<FSMNode> {
public:
    FSMSystem() : GameSystem(SystemPriorities::autoAnim, FixedTimestep::motion) {}

private:
    void updateNode(FSMNode& node, double time) override { node.fsmControl->run(*node.entity, time); }
};

} // namespace game
