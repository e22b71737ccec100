#pragma once
#include "game/systems/hit/HitSystem.h"

namespace game {

struct ClimbCollisionNode : Node {
    Slot<Motion> motion;
    Slot<ClimbCollider> collider;
    Slot<CurrentHit> currentHit;
    Maybe<BitmapCollider> bitmapCollider;
    Maybe<Edge> edge;
    Maybe<ValidHit> validHit;
};

// Flags the colliders that are on a ladder or a rope. A clip centres the collider on first contact.
class ClimbHitSystem : public HitSystem<ClimbCollisionNode> {
    void beginStep() override { clips_.collect(space()); }
    void updateNode(ClimbCollisionNode&, double time) override;

    ClipHits<ClipHitNode<hit::Climb>> clips_{this};
    ColorHits<hit::Climb> colors_{this};
};

} // namespace game
