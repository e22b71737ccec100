#pragma once
#include "game/components/motion/MotionControl.h"
#include "game/systems/input/InputMapSystem.h"
#include "vessa/GameSystem.h"

namespace game {

struct MotionControlInputMapNode : Node {
    Slot<MotionControl> motionControl;
};

// Copies the pointer's state into every unlocked MotionControl. There, a press lasts as long as a quick finger's at
// least, since the taps of a touchpad may begin and end between two motion steps.
class MotionControlInputMapSystem : public GameSystem<MotionControlInputMapNode> {
public:
    MotionControlInputMapSystem() : GameSystem(SystemPriorities::update) {}

    void update(double time) override;

private:
    void updateNode(MotionControlInputMapNode&, double time) override;
    Nodes<InputNode> inputs_{this};
    int interruptions_ = 0;
};

} // namespace game
