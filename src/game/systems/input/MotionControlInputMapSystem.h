#pragma once
#include "game/components/motion/MotionControl.h"
#include "game/systems/input/InputMapSystem.h"
#include "vessa/GameSystem.h"

namespace game {

struct MotionControlInputMapNode : Node {
    Slot<MotionControl> motionControl;
};

// Tells the pointer's state to everyone who can be steered by it.
class MotionControlInputMapSystem : public GameSystem<MotionControlInputMapNode> {
public:
    MotionControlInputMapSystem() : GameSystem(SystemPriorities::update) {}

private:
    void updateNode(MotionControlInputMapNode&, double time) override;
    Nodes<InputNode> inputs_{this};
};

} // namespace game
