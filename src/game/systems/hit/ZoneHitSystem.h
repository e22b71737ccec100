#pragma once
#include "game/systems/hit/HitSystem.h"

namespace game {

struct ZoneCollisionNode : Node {
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<ZoneCollider> collider;
    Slot<Display> display;
    Slot<Id> id;
};

struct ZoneHitNode : Node {
    Slot<hit::Zone> zone;
    Slot<Spatial> spatial;
    Slot<Display> display;
    Slot<Id> id;
    Maybe<Motion> motion;
};

// Signals when colliders enter, stay in and leave zones. A zone that sleeps or is removed signals nothing.
class ZoneHitSystem : public HitSystem<ZoneCollisionNode> {
    void beginStep() override { zones_.collect(space()); }
    void updateNode(ZoneCollisionNode&, double time) override;

    ClipHits<ZoneHitNode> zones_{this};
};

} // namespace game
