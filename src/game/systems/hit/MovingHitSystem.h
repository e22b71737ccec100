#pragma once
#include "engine/components/Display.h"
#include "engine/components/Motion.h"
#include "game/data/scene/hit/HitData.h"
#include "vessa/ListIteratingSystem.h"
#include "vessa/SystemPriorities.h"

namespace game {

struct MovingHitNode : Node {
    Slot<Display> display;
    Slot<MovingHitData> path;
    Slot<Motion> motion;
};

// Steers moving hits from point to point of their paths, whether or not they sleep.
class MovingHitSystem : public ListIteratingSystem<MovingHitNode> {
public:
    MovingHitSystem() : ListIteratingSystem(SystemPriorities::move, FixedTimestep::motion) {}
    void removeFromEngine(Engine& engine) override;

private:
    void updateNode(MovingHitNode&, double time) override;
};

} // namespace game
