/*
 * Declares the system that carries a Destination from start to end. An active order is started
 * once, then watched for arrival, interruption and lack of progress; its end releases the lock
 * before the listeners hear of it.
 */
#pragma once
#include "game/components/motion/Destination.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionTarget.h"
#include "game/components/motion/Navigation.h"
#include "game/components/motion/TargetEntity.h"
#include "game/systems/input/InputMapSystem.h"
#include "vessa/GameSystem.h"

namespace game {

struct DestinationNode : Node {
    Slot<Destination> destination;
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<MotionTarget> motionTarget;
    Slot<MotionControl> motionControl;
    // An order of type PATH needs this one, the others need a targetEntity. Without a goal the
    // order ends as interrupted.
    Maybe<Navigation> navigation;
    Maybe<TargetEntity> targetEntity;
};

// Starts movement orders, ensures that each one ends, and releases the control lock that it took.
class DestinationSystem : public GameSystem<DestinationNode> {
public:
    DestinationSystem() : GameSystem(SystemPriorities::update) {}

private:
    void updateNode(DestinationNode&, double time) override;
    // An order still active is finished first, so that its lock does not outlive the node.
    void nodeRemoved(DestinationNode&) override;
    bool resolveStall(DestinationNode&, double time) const;
    // Read for lockInput, which makes a player count as locked when his order stalls.
    Nodes<InputNode> inputs_{this};
};

} // namespace game
