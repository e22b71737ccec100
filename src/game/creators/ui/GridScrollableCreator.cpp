/*
 * Builds a grid entity, which holds the layout, the scroll ratio and a pool, and fills that pool
 * with sleeping entities for its slots. The grid has to exist first, because addSlotEntity
 * releases each entity into the pool of the grid it is given.
 */
#include "game/creators/ui/GridScrollableCreator.h"

#include "engine/components/Id.h"
#include "engine/group/Group.h"
#include "engine/util/GeomUtils.h"
#include "game/systems/ui/GridScrollingSystem.h"
#include "game/systems/ui/GridSlotSystem.h"
#include "game/systems/ui/ScrollBoxSystem.h"

namespace game::GridScrollableCreator {

Ref<Entity> create(const Rectangle& frame, const Rectangle& sampleSlot, Group* group, const Options& options) {
    const Ref<Entity> entity = make<Entity>();
    auto* grid = entity->add<GridControlScrollable>();
    grid->setFrameRect(frame);
    grid->isHorizontal = options.horizontal;
    // A margin of 20 on a horizontal grid sets x to 20 and takes 40 off the width, which leaves 20
    // free at either end. This has to happen before slotRect is computed from the narrowed frame.
    if (options.margin > 0) {
        (options.horizontal ? grid->frameRect.x : grid->frameRect.y) = options.margin;
        (options.horizontal ? grid->frameRect.width : grid->frameRect.height) -= 2 * options.margin;
    }
    grid->setRows(options.rows);
    grid->setColumns(options.columns);
    grid->slotBuffer = options.slotBuffer;
    grid->slotRect =
        GeomUtils::getLayoutCellRect(grid->frameRect, sampleSlot, options.columns, options.rows, options.slotBuffer);

    // An entity that dropped out of a full pool would never be recycled.
    EntityPool& pool = entity->add<EntityPoolComponent>()->pool;
    for (const char* kind : {ACTIVE, INACTIVE}) pool.setSize(kind, SIZE_MAX);
    entity->add<Id>(options.id);
    entity->add<Ratio>();
    if (group) {
        group->addEntity(entity);
        group->addSystem<ScrollBoxSystem>();
        group->addSystem<GridScrollingSystem>();
        group->addSystem<GridSlotSystem>();
    }
    return entity;
}

Ref<Entity> addSlotEntity(const Ref<Entity>& grid, const Ref<Entity>& entity, const Rectangle& unscaledBounds,
                          Callback<Entity&> onActivated, Callback<Entity&> onDeactivated) {
    GridSlot* slot = entity->getOrAdd<GridSlot>();
    slot->resize = true;
    // The handlers are added to those that the slot already has, so passing the same entity twice
    // connects them twice.
    if (onActivated) slot->onActivated.add(std::move(onActivated));
    if (onDeactivated) slot->onDeactivated.add(std::move(onDeactivated));
    entity->add<Edge>(unscaledBounds);
    entity->add<Sleep>(true, true);
    // Put to sleep before it is released, so that it waits in the pool as INACTIVE and asleep.
    entity->sleeping = true;
    grid->getOrAdd<EntityPoolComponent>()->pool.release(entity, INACTIVE);
    return entity;
}

} // namespace game::GridScrollableCreator
