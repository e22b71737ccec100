#pragma once
#include "game/components/ui/GridControlScrollable.h"
#include "game/components/ui/Ratio.h"
#include "game/components/ui/ScrollBox.h"
#include "game/data/EntityPool.h"
#include "vessa/GameSystem.h"

namespace game {

struct GridControlScrollNode : Node {
    Slot<GridControlScrollable> grid;
    Slot<Ratio> ratio;
    Slot<EntityPoolComponent> pool;
    Maybe<ScrollBox> scrollBox;
};

// Scrolls grids, and recycles the entities of slots that leave the frame for those that enter it.
class GridScrollingSystem : public GameSystem<GridControlScrollNode> {
public:
    GridScrollingSystem() : GameSystem(SystemPriorities::moveControl) {}

private:
    void updateNode(GridControlScrollNode& node, double time) override;
    static void resetSlots(EntityPool& pool);
    static void updateSlots(const GridControlScrollable& grid, EntityPool& pool);
    static void activate(const Ref<Entity>& entity, const Ref<RectSlot>& slot);
};

} // namespace game
