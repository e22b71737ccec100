/*
 * Declares the system that applies waves to an entity, through its SpatialAddition if it has one
 * and otherwise directly to its Spatial.
 */
#pragma once
#include "game/components/motion/WaveMotion.h"
#include "vessa/GameSystem.h"

namespace game {

struct WaveMotionNode : Node {
    Slot<WaveMotion> waveMotion;
    Slot<Spatial> spatial;
    Maybe<SpatialAddition> spatialAddition;
};

class WaveMotionSystem : public GameSystem<WaveMotionNode> {
public:
    WaveMotionSystem() : GameSystem(SystemPriorities::move) {}

private:
    void updateNode(WaveMotionNode&, double time) override;
};

} // namespace game
