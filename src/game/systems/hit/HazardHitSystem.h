#pragma once
#include "game/systems/hit/HitSystem.h"

namespace game {

struct HazardCollisionNode : Node {
    Slot<Motion> motion;
    Slot<HazardCollider> collider;
    Slot<Display> display;
    Slot<CurrentHit> currentHit;
    Maybe<HitAudio> hitAudio;
    Maybe<BitmapCollider> bitmapCollider;
    Maybe<Edge> edge;
};

// Knocks colliders back from hazards, and spares them during the cool-down that follows and while they play an
// animation. It includes sleeping colliders.
class HazardHitSystem : public HitSystem<HazardCollisionNode> {
    void beginStep() override;
    void updateColliders(double time) override { ListIteratingSystem::update(time); }
    void updateNode(HazardCollisionNode&, double time) override;

    ClipHits<ClipHitNode<hit::Hazard>> clips_{this};
    ColorHits<hit::Hazard> colors_{this};
    std::vector<const hit::Hazard*> strikers_; // These struck in this step, so missing another collider does not count.
};

} // namespace game
