/*
 * Matches rebound colliders with painted and clip platforms of the rebound kind. The clips are
 * measured once at the start of a step, before any collider is updated, and each contact then goes
 * to the bounce function for its kind of platform.
 */
#pragma once
#include "game/systems/hit/HitSystem.h"

namespace game {

// A declaration is enough for the reference parameter below, so this header does not need
// platformGeometry.h.
struct PlatformPose;

struct PlatformReboundCollisionNode : Node {
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<PlatformReboundCollider> collider;
    Slot<BitmapCollider> bitmapCollider;
    Slot<CurrentHit> currentHit;
    Maybe<HitAudio> hitAudio;
    Maybe<Edge> edge;
    Maybe<ValidHit> validHit;
};

// Reflects colliders off rebound platforms, and brings slow ones to rest on level ground.
class PlatformReboundHitSystem : public HitSystem<PlatformReboundCollisionNode> {
    void beginStep() override { clips_.collect(space()); }
    void updateNode(PlatformReboundCollisionNode&, double time) override;
    void bounceOnColor(PlatformReboundCollisionNode& node, const ColorHitNode<hit::PlatformRebound>& surface) const;
    static void bounceOnClip(PlatformReboundCollisionNode& node, const PlatformPose& platform);

    ClipHits<ClipHitNode<hit::PlatformRebound>> clips_{this};
    ColorHits<hit::PlatformRebound> colors_{this};
};

} // namespace game
