#pragma once
#include "engine/components/Edge.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "game/components/ui/GridSlot.h"
#include "vessa/GameSystem.h"

namespace game {

struct GridSlotNode : Node {
    Slot<GridSlot> gridSlot;
    Slot<Spatial> spatial;
    Slot<Sleep> sleep;
    Slot<Edge> edge;
};

// Places and scales the entities of a grid's slots, and tells their owner when they are activated or deactivated.
class GridSlotSystem : public GameSystem<GridSlotNode> {
public:
    GridSlotSystem() : GameSystem(SystemPriorities::move) {}

private:
    void updateNode(GridSlotNode& node, double time) override;
};

} // namespace game
