#pragma once
#include "game/systems/hit/HitSystem.h"

namespace game {

struct WallCollisionNode : Node {
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<WallCollider> collider;
    Slot<Display> display;
    Slot<BitmapCollider> bitmapCollider;
    Slot<CurrentHit> currentHit;
    Maybe<ValidHit> validHit;
    Maybe<Edge> edge;
};

// Stops the horizontal motion of colliders at walls, and sets them back outside.
class WallHitSystem : public HitSystem<WallCollisionNode> {
    void beginStep() override { clips_.collect(space()); }
    void updateNode(WallCollisionNode&, double time) override;
    void pushOutOfColor(WallCollisionNode& node) const;

    ClipHits<ClipHitNode<hit::Wall>> clips_{this};
    ColorHits<hit::Wall> colors_{this};
};

} // namespace game
