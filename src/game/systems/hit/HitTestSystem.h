#pragma once
#include "game/components/hit/EntityIdList.h"
#include "game/components/hit/HitTest.h"
#include "vessa/GameSystem.h"

namespace game {

struct HitTestNode : Node {
    Slot<HitTest> hitTest;
    Slot<EntityIdList> hits;
};

// Compares each hit's list of colliders with that of the last frame, and signals all entries, then all exits.
class HitTestSystem : public GameSystem<HitTestNode> {
public:
    HitTestSystem() : GameSystem(SystemPriorities::checkCollisions) {}

private:
    void updateNode(HitTestNode&, double time) override;
};

} // namespace game
