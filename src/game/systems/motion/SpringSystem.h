#pragma once
#include "game/components/motion/Spring.h"
#include "vessa/GameSystem.h"

namespace game {

struct SpringNode : Node {
    Slot<Spring> spring;
    Slot<Spatial> spatial;
};

// Integrates springs on a fixed timestep of its own, so that they swing alike at any frame rate.
class SpringSystem : public GameSystem<SpringNode> {
public:
    SpringSystem() : GameSystem(SystemPriorities::move, FixedTimestep{1. / 60}) {}

private:
    void nodeAdded(SpringNode& node) override;
    void updateNode(SpringNode& node, double time) override;
};

} // namespace game
