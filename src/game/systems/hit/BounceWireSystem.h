#pragma once
#include "game/systems/hit/HitSystem.h"

namespace game {

struct BounceWireCollisionNode : Node {
    Slot<Edge> edge;
    Slot<Motion> motion;
    Slot<BounceWireCollider> collider;
    Slot<Display> display;
    Slot<Spatial> spatial;
    Slot<PlatformCollider> platformCollider;
    Slot<CurrentHit> currentHit;
    Maybe<HitAudio> hitAudio;
};

// Lets colliders ride bounce wires. The wire acts as a spring, and its line is redrawn bent under the rider's feet.
class BounceWireSystem : public HitSystem<BounceWireCollisionNode> {
public:
    void addToEngine(Engine& engine) override;

private:
    using WireNode = ClipHitNode<hit::BounceWire>;
    void updateNode(BounceWireCollisionNode&, double time) override;
    void wireAdded(WireNode& wire);
    WireNode* findWire(const BounceWireCollisionNode& node, double time) const;
    bool touchesLine(const BounceWireCollisionNode& node, const WireNode& wire) const;

    Nodes<WireNode> wires_{this};
};

} // namespace game
