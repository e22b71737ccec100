#pragma once
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "vessa/Engine.h"
#include "vessa/GameSystem.h"

namespace engine {

struct MotionNode : Node {
    Slot<Spatial> spatial;
    Slot<Motion> motion;
};

// Integrates velocities in a fixed step of 1/30 s. It never writes the Spatial, but adopts what others have written
// there.
class MotionSystem : public GameSystem<MotionNode> {
public:
    MotionSystem() : GameSystem(SystemPriorities::move, FixedTimestep::motion) {}

private:
    void updateNode(MotionNode&, double time) override;
};

} // namespace engine
