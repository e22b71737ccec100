/*
 * Finds the first awake item that lies within its own range of a collector on both axes, marks it
 * as hit, signals it and has its group remove the entity.
 */
#include "game/systems/hit/ItemHitSystem.h"

#include "engine/group/Group.h"
#include "game/util/EntityUtils.h"

namespace game {

void ItemHitSystem::update(double) {
    for (ItemCollisionNode& collector : collectors_)
        for (ItemHitNode& node : items_) {
            hit::Item& item = *node.item;
            const Point delta = node.spatial->position() - collector.spatial->position();
            const bool inRange = std::abs(delta.x) < item.minRangeX && std::abs(delta.y) < item.minRangeY;
            if (!inRange || item.isHit || node.entity->isSleeping()) continue;

            // Held by reference, so that the entity outlives its node while listeners run and the
            // group removes it.
            const Ref<Entity> entity = node.entity;
            item.isHit = true;
            gotItem.dispatchInTurns(*entity);
            if (const Ref<Group> owner = EntityUtils::getOwningGroup(entity)) owner->removeEntity(entity);
            // The removal may change the lists that both loops walk, so the search ends here.
            return;
        }
}

} // namespace game
