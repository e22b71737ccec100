#pragma once
#include "engine/components/Edge.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"
#include "vessa/GameSystem.h"

namespace game {

struct BoundsCheckNode : Node {
    Slot<MotionBounds> bounds;
    Slot<Spatial> spatial;
    Maybe<Motion> motion;
    Maybe<Edge> edge;
};

// Clamps entities to their MotionBounds, and records the sides that they touch.
class BoundsCheckSystem : public GameSystem<BoundsCheckNode> {
public:
    BoundsCheckSystem() : GameSystem(SystemPriorities::moveComplete, FixedTimestep::motion) {}

private:
    void updateNode(BoundsCheckNode&, double time) override;
};

} // namespace game
