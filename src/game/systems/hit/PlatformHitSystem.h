#pragma once
#include "game/components/hit/EmitterCollider.h"
#include "game/systems/hit/HitSystem.h"

namespace game {

struct PlatformCollisionNode : Node {
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<PlatformCollider> collider;
    Slot<BitmapCollider> bitmapCollider;
    Slot<CurrentHit> currentHit;
    Maybe<HitAudio> hitAudio;
    Maybe<EmitterCollider> emitterHit;
    Maybe<Edge> edge;
    Maybe<ValidHit> validHit;
};

// Catches falling colliders on platforms, and lets moving platforms carry them.
class PlatformHitSystem : public HitSystem<PlatformCollisionNode> {
public:
    static constexpr double MIN_HIT_DIST = 100; // Feet further than this from the surface are not caught.

private:
    using Clips = ClipHits<ClipHitNode<hit::Platform>>;
    void beginStep() override;
    void updateNode(PlatformCollisionNode&, double time) override;
    static bool catchOnClip(PlatformCollisionNode& node, const Clips::Entry& platform, double time);

    Clips clips_{this};
    ColorHits<hit::Platform> colors_{this};
};

} // namespace game
