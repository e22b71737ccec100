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

// Moves things by their speed, thirty times a second. It never writes the Spatial, but takes over what others wrote
// there.
class MotionSystem : public GameSystem<MotionNode> {
public:
    MotionSystem() : GameSystem(SystemPriorities::move, FixedTimestep::motion) {}

private:
    void updateNode(MotionNode&, double time) override;
};

} // namespace engine
