#pragma once
#include "engine/components/Motion.h"
#include "game/components/motion/MotionTarget.h"
#include "vessa/GameSystem.h"

namespace game {

struct MotionTargetNode : Node {
    Slot<Spatial> spatial;
    Slot<MotionTarget> motionTarget;
    Maybe<Motion> motion;
};

// Updates each entity's distance to its target, and whether it has reached it.
class MotionTargetSystem : public GameSystem<MotionTargetNode> {
public:
    MotionTargetSystem() : GameSystem(SystemPriorities::move) {}

private:
    void updateNode(MotionTargetNode&, double time) override;
};

} // namespace game
