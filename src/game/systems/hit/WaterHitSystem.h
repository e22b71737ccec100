#pragma once
#include "game/systems/hit/HitSystem.h"

namespace game {

struct WaterCollisionNode : Node {
    Slot<Edge> edge;
    Slot<Motion> motion;
    Slot<WaterCollider> collider;
    Slot<Display> display;
    Slot<Spatial> spatial;
    Maybe<CurrentHit> currentHit;
    Maybe<BitmapCollider> bitmapCollider;
    Maybe<PlatformCollider> platformCollider;
    Maybe<HitAudio> hitAudio;
    Maybe<hit::Platform> platform;
    Maybe<EntityIdList> riders;
};

// Applies buoyancy and drag to colliders in water, and makes a splash when they enter it.
class WaterHitSystem : public HitSystem<WaterCollisionNode> {
public:
    WaterHitSystem() : HitSystem(SystemPriorities::moveComplete) {}

    double playerWeight = 0.2; // The density that each rider adds to a floating platform.

private:
    struct Contact {
        Entity* entity;
        const hit::Water* water;
        HitAudioData* sounds;
        double surface; // The y of the water's surface.
    };

    void beginStep() override { clips_.collect(space()); }
    void updateNode(WaterCollisionNode&, double time) override;
    std::optional<Contact> findWater(const WaterCollisionNode& node) const;
    void immerse(WaterCollisionNode& node, const Contact& contact) const;
    void applyBuoyancy(WaterCollisionNode& node, const Contact& contact) const;
    void splash(WaterCollisionNode& node, const Contact& contact, double x) const;

    ClipHits<ClipHitNode<hit::Water>> clips_{this};
    ColorHits<hit::Water> colors_{this};
};

} // namespace game
