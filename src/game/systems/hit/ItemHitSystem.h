#pragma once
#include "engine/components/Id.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/hit/colliders.h"
#include "game/components/hit/hits.h"
#include "vessa/Nodes.h"
#include "vessa/System.h"
#include "vessa/SystemPriorities.h"

namespace game {

struct ItemCollisionNode : Node {
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<ItemCollider> collider;
};

struct ItemHitNode : Node {
    Slot<Spatial> spatial;
    Slot<hit::Item> item;
    Slot<Id> id;
};

// Picks up a scene item that a collector has come close to, at most one per motion step.
class ItemHitSystem : public System {
public:
    ItemHitSystem() : System(SystemPriorities::resolveCollisions, FixedTimestep::motion) {}

    Signal<Entity&> gotItem; // The item's entity is removed right after this signal.

    void update(double time) override;
    void removeFromEngine(Engine&) override { gotItem.removeAll(); }

private:
    Nodes<ItemCollisionNode> collectors_{this};
    Nodes<ItemHitNode> items_{this};
};

} // namespace game
