#pragma once
#include "game/systems/hit/HitSystem.h"

namespace game {

struct BoundsCollisionNode : Node {
    Slot<Motion> motion;
    Slot<PlatformCollider> collider;
    Slot<MotionBounds> bounds;
    Slot<CurrentHit> currentHit;
    Maybe<HitAudio> hitAudio;
};

// Lets a collider that no platform caught stand on the bottom of its MotionBounds.
class BaseGroundHitSystem : public HitSystem<BoundsCollisionNode> {
public:
    BaseGroundHitSystem() : HitSystem(SystemPriorities::checkCollisions) {}

    // Gives the base ground the friction, the stickiness and the sounds of a hit. The sounds may be null.
    void setBaseGroundHitData(const Ref<HitData>& data, const Ref<EventSounds>& sounds);

private:
    void updateNode(BoundsCollisionNode&, double time) override;

    Ref<Entity> ground_; // It is not in the engine, and serves only as the CurrentHit.
    bool sticky_ = false;
};

} // namespace game
