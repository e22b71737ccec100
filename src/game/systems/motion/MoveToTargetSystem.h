#pragma once
#include "engine/ShellApi.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionControlBase.h"
#include "game/components/motion/MotionTarget.h"
#include "vessa/GameSystem.h"

namespace game {

struct MoveToTargetNode : Node {
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<MotionControl> motionControl;
    Slot<MotionTarget> motionTarget;
    Slot<MotionControlBase> motionControlBase;
};

// Accelerates entities towards their targets.
class MoveToTargetSystem : public GameSystem<MoveToTargetNode>, public NeedsShellApi {
public:
    MoveToTargetSystem() : GameSystem(SystemPriorities::moveControl) {}
    void updateViewport(); // Recomputes the distances that depend on the viewport's size.

private:
    void updateNode(MoveToTargetNode&, double time) override;
    void nodeAdded(MoveToTargetNode&) override;
};

} // namespace game
