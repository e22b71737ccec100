/*
 * Declares the system that turns an entity towards a target or a set angle. It runs on the fixed
 * motion timestep, which matters because easing closes a share of the gap per update, whatever the
 * elapsed time.
 */
#pragma once
#include "engine/ShellApi.h"
#include "engine/components/TargetSpatial.h"
#include "game/components/motion/RotateControl.h"
#include "vessa/GameSystem.h"

namespace game {

struct RotateToControlNode : Node {
    Slot<Spatial> spatial;
    Slot<TargetSpatial> target;
    Slot<RotateControl> rotateControl;
};

class RotateToTargetSystem : public GameSystem<RotateToControlNode>, public NeedsShellApi {
public:
    RotateToTargetSystem() : GameSystem(SystemPriorities::move, FixedTimestep::motion) {}

private:
    void updateNode(RotateToControlNode& node, double time) override;
    double targetAngle(const RotateToControlNode& node, const Spatial& origin) const;
};

} // namespace game
