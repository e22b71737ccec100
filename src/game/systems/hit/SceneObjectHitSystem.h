#pragma once
#include "game/components/motion/Mass.h"
#include "game/systems/hit/HitSystem.h"

namespace game {

template <class Shape> struct SceneObjectCollisionNode : Node {
    Slot<SceneObjectCollider> collider;
    Slot<Shape> shape;
    Slot<Motion> motion;
    Maybe<Edge> edge;
    Maybe<RadialCollider> radialCollider;
    Maybe<WallCollider> wallCollider;
    Maybe<Mass> mass;
};

struct SceneObjectHitNode : ClipHitNode<hit::SceneObjectHit> {
    Maybe<Mass> mass;
    Maybe<HitAudio> hitAudio;
};

// The base of the two systems by which colliders push scene objects. The objects take part even while they sleep.
template <class Shape> class SceneObjectHitSystem : public HitSystem<SceneObjectCollisionNode<Shape>> {
public:
    using Pusher = SceneObjectCollisionNode<Shape>;
    SceneObjectHitSystem() : HitSystem<Pusher>(SystemPriorities::checkCollisions) {}

protected:
    // Resolves the contact between the two, and returns whether they overlap.
    virtual bool collide(Pusher& pusher, SceneObjectHitNode& object) const = 0;

    static void setPushFlags(Pusher& pusher, const SceneObjectHitNode& object) {
        if (!pusher.wallCollider || !object.hit->triggerPush) return;
        pusher.wallCollider->isHit = pusher.wallCollider->isPushing = true;
        pusher.wallCollider->direction = toInt(pusher.motion->velocity.x);
    }

private:
    void updateNode(Pusher& pusher, double) override {
        if (pusher.radialCollider && pusher.radialCollider->isHit) return;
        for (SceneObjectHitNode& object : objects_)
            if (object.entity != pusher.entity && object.hit->active && collide(pusher, object) && object.hits)
                object.hits->add(*pusher.entity);
    }

    Nodes<SceneObjectHitNode> objects_{this};
};

} // namespace game
