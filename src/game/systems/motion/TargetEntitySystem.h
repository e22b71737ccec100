#pragma once
#include "engine/ShellApi.h"
#include "game/components/motion/MotionTarget.h"
#include "game/components/motion/TargetEntity.h"
#include "vessa/GameSystem.h"

namespace game {

struct TargetEntityNode : Node {
    Slot<Spatial> spatial;
    Slot<TargetEntity> targetEntity;
    Slot<MotionTarget> motionTarget;
};

// Copies the position of each TargetEntity's target into the MotionTarget.
class TargetEntitySystem : public GameSystem<TargetEntityNode>, public NeedsShellApi {
public:
    TargetEntitySystem() : GameSystem(SystemPriorities::update) {}

private:
    void updateNode(TargetEntityNode&, double time) override;
};

} // namespace game
