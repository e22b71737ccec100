#pragma once
#include "game/systems/hit/HitSystem.h"

namespace game {

struct BitmapPlatformCollisionNode : Node {
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<BitmapCollider> bitmapCollider;
    Slot<CurrentHit> currentHit;
    Maybe<PlatformCollider> platformCollider;
    Maybe<PlatformReboundCollider> bouncePlatformCollider;
    Maybe<Edge> edge;
    Maybe<ValidHit> validHit;
};

// Scans a column of the hit bitmap through each collider's feet for the topmost platform colour. The column reaches
// back over the last move, so that a fast fall cannot skip a floor.
class BitmapPlatformCollisionSystem : public HitSystem<BitmapPlatformCollisionNode> {
public:
    Ref<Container> canvas; // If set, every sampled point is marked on it.

private:
    void beginStep() override;
    void updateNode(BitmapPlatformCollisionNode&, double time) override;
};

} // namespace game
