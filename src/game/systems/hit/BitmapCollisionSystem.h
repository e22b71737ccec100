#pragma once
#include "game/systems/hit/HitSystem.h"

namespace game {

struct BitmapCollisionNode : Node {
    Slot<Motion> motion;
    Slot<BitmapCollider> collider;
    Slot<CurrentHit> currentHit;
    Maybe<Edge> edge;
    Maybe<ValidHit> validHit;
};

// Samples the hit bitmap under each collider's origin and one step ahead along its motion. It sees only the colours
// that are not platforms.
class BitmapCollisionSystem : public HitSystem<BitmapCollisionNode> {
public:
    Ref<Container> canvas; // If set, every sampled point is marked on it.

private:
    void beginStep() override;
    void updateNode(BitmapCollisionNode&, double time) override;
    // Marches from `from` along `move`, and returns whether it met a hit colour.
    bool checkHits(Point from, Point move, BitmapCollisionNode& node) const;
};

// Marks a sampled point on a debug canvas.
void markSample(Container& canvas, Point point, Color color);

} // namespace game
