#pragma once
#include "game/components/hit/MovieClipHit.h"
#include "game/systems/hit/BitmapCollisionSystem.h"
#include "game/systems/hit/PlatformHitSystem.h"
#include "game/systems/hit/PlatformReboundHitSystem.h"

namespace game {

struct HitEntityListNode : Node {
    Slot<EntityIdList> hits;
};

struct MovieClipHitNode : Node {
    Slot<MovieClipHit> hit;
    Slot<Spatial> spatial;
    Slot<Display> display;
};

// Clears the contacts of the previous motion step, before the hit systems find the new ones.
class ResetColliderFlagSystem : public System {
public:
    ResetColliderFlagSystem() : System(SystemPriorities::resetColliderFlags, FixedTimestep::motion) {}
    void update(double time) override;

private:
    Nodes<PlatformCollisionNode> platformColliders_{this};
    Nodes<PlatformReboundCollisionNode> reboundColliders_{this};
    Nodes<BitmapCollisionNode> bitmapColliders_{this};
    Nodes<MovieClipHitNode> movieClipHits_{this};
    Nodes<HitEntityListNode> hitLists_{this};
};

} // namespace game
