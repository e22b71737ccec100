/*
 * Turns the scroll box's velocity into a change of the ratio, shifts the slots by the matching
 * length, and then assigns pooled entities to the visible slots. Entities are not placed here:
 * each gets a pending task in its GridSlot, which GridSlotSystem carries out. An update ends early
 * when neither the ratio nor the layout has changed.
 */
#include "game/systems/ui/GridScrollingSystem.h"

#include "engine/components/Sleep.h"
#include "engine/group/Group.h"
#include "game/components/ui/GridSlot.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"

namespace game {

void GridScrollingSystem::updateNode(GridControlScrollNode& node, double) {
    GridControlScrollable& grid = *node.grid;
    EntityPool& pool = node.pool->pool;
    if (std::exchange(grid.resetSlots, false)) {
        if (!pool.getPool(GridScrollableCreator::INACTIVE)) return;
        resetSlots(pool);
    }
    // A locked grid still runs when its positions must be refreshed.
    if (grid.lock && !grid.refreshPositions) return;

    Ratio& ratio = *node.ratio;
    if (node.scrollBox && grid.canScroll())
        ratio.setDecimal(ratio.decimal() + node.scrollBox->velocity / grid.totalLength);
    if (ratio.decimal() == grid.currentPercent && !grid.refreshPositions) return;
    if (ratio.decimal() != grid.currentPercent && grid.canScroll()) {
        // Slots move against the scroll: going from 0.2 to 0.3 over a length of 1000 gives a delta
        // of about -100.
        grid.delta = (grid.currentPercent - ratio.decimal()) * grid.totalLength;
        grid.shiftSlots(grid.delta);
    }
    grid.currentPercent = ratio.decimal();
    updateSlots(grid, pool);
    grid.refreshPositions = false;
    grid.didScroll.dispatchInTurns();
}

void GridScrollingSystem::resetSlots(EntityPool& pool) {
    using namespace GridScrollableCreator;
    while (pool.transfer(ACTIVE, INACTIVE)) {}
    for (const Ref<Entity>& entity : *pool.getPool(INACTIVE)) {
        const Ref<GridSlot> slot = entity->get<GridSlot>();
        slot->pending = GridSlot::Deactivate;
        // The flag stays set until the entity is next activated, when GridSlotSystem may rescale
        // it.
        slot->resize = true;
    }
}

void GridScrollingSystem::updateSlots(const GridControlScrollable& grid, EntityPool& pool) {
    using namespace GridScrollableCreator;
    std::vector<Ref<RectSlot>> uncovered = grid.visibleSlots();
    if (const EntityPool::Entities* active = pool.getPool(ACTIVE)) {
        for (size_t i = active->size(); i-- > 0;) { // Backwards, since entities leave the list.
            const Ref<Entity> entity = (*active)[i];
            const Ref<GridSlot> slot = entity->get<GridSlot>();
            // Erasing nothing means that the entity's slot is no longer visible. What remains in
            // the list after the loop has no entity yet. A pending activation is kept, since a
            // mere reposition would lose its signal.
            if (!std::erase(uncovered, slot->slot)) {
                slot->pending = GridSlot::Deactivate;
                pool.transfer(ACTIVE, INACTIVE, entity);
            } else if (slot->pending == GridSlot::Nothing) slot->pending = GridSlot::Reposition;
        }
    }
    for (const Ref<RectSlot>& slot : uncovered) {
        // Entities released above can be reused at once. Activate then replaces their pending
        // Deactivate, so only the activation is signalled.
        const Ref<Entity> entity = pool.transfer(INACTIVE, ACTIVE);
        if (!entity) return trace("Error :: GridScrollingSystem :: updateSlots : no more available GridSlots");
        activate(entity, slot);
    }
}

void GridScrollingSystem::activate(const Ref<Entity>& entity, const Ref<RectSlot>& slot) {
    const Ref<GridSlot> shown = entity->get<GridSlot>();
    shown->slot = slot;
    shown->index = slot->index;
    shown->pending = GridSlot::Activate;
    if (const Ref<Group> group = EntityUtils::getOwningGroup(entity)) group->unpause();
    entity->get<Sleep>()->sleeping = false;
    entity->sleeping = false;
}

} // namespace game
