#pragma once
#include "game/components/hit/EntityIdList.h"
#include "game/components/hit/colliders.h"
#include "vessa/GameSystem.h"

namespace game {

struct CurrentHitNode : Node {
    Slot<CurrentHit> currentHit;
};

// Enters each collider in the EntityIdList of the hit that it touches.
class HitEntityListSystem : public GameSystem<CurrentHitNode> {
public:
    HitEntityListSystem() : GameSystem(SystemPriorities::checkCollisions, FixedTimestep::motion) {}

private:
    void updateNode(CurrentHitNode& node, double) override {
        const Entity* hit = node.currentHit->hit;
        if (const Ref<EntityIdList> list = hit ? hit->get<EntityIdList>() : nullptr) list->add(*node.entity);
    }
};

} // namespace game
