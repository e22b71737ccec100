#pragma once
#include "game/components/motion/Destination.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionControlBase.h"
#include "game/components/motion/MotionTarget.h"
#include "vessa/GameSystem.h"

namespace game {

struct MotionControlNode : Node {
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<MotionControl> motionControl;
    Slot<MotionTarget> motionTarget;
    Slot<MotionControlBase> motionControlBase;
    Maybe<Destination> destination;
};

// Decides which entities steer in this frame: all while the pointer is held, and those with a movement order.
class MotionControlBaseSystem : public GameSystem<MotionControlNode> {
public:
    MotionControlBaseSystem() : GameSystem(SystemPriorities::moveControl) {}

private:
    void updateNode(MotionControlNode&, double time) override;
};

} // namespace game
