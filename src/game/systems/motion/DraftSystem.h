#pragma once
#include "engine/components/Spatial.h"
#include "game/components/motion/Draft.h"
#include "vessa/GameSystem.h"

namespace game {

struct DraftNode : Node {
    Slot<Draft> draft;
    Slot<Spatial> spatial;
    Slot<Motion> motion;
};

// Sets only the angular velocity; the motion system does the turning.
class DraftSystem : public GameSystem<DraftNode> {
private:
    void updateNode(DraftNode& node, double time) override;
};

} // namespace game
