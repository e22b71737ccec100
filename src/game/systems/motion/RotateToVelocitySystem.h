/*
 * Declares the system that turns entities to face their travel. It overrides nodeAdded as well as
 * updateNode, so that a new node's vertical scale already suits its rotation before the first
 * update.
 */
#pragma once
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/motion/RotateToVelocity.h"
#include "vessa/GameSystem.h"

namespace game {

struct RotateToVelocityNode : Node {
    Slot<Motion> motion;
    Slot<Spatial> spatial;
    Slot<RotateToVelocity> rotate;
};

class RotateToVelocitySystem : public GameSystem<RotateToVelocityNode> {
public:
    RotateToVelocitySystem() : GameSystem(SystemPriorities::lowest) {}

private:
    void nodeAdded(RotateToVelocityNode& node) override;
    void updateNode(RotateToVelocityNode& node, double time) override;
};

} // namespace game
