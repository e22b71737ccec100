/*
 * Declares the system that takes a BounceWander through waiting, wandering and path following,
 * with the node that ties this state to the Motion it stops and the Spatial it sways.
 */
#pragma once
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/motion/BounceWander.h"
#include "vessa/GameSystem.h"

namespace game {

struct BounceWanderNode : Node {
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<BounceWander> bounceWander;
};

class BounceWanderSystem : public GameSystem<BounceWanderNode> {
private:
    void nodeAdded(BounceWanderNode& node) override;
    void updateNode(BounceWanderNode& node, double time) override;
};

} // namespace game
