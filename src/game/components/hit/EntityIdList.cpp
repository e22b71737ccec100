/*
 * Lists colliders by string, so two that share an Id or a name merge into one entry.
 */
#include "game/components/hit/EntityIdList.h"

#include "engine/components/Id.h"

#include <algorithm>

namespace game {

void EntityIdList::add(Entity& collider) {
    const Ref<Id> id = collider.get<Id>();
    const std::string& name = id ? id->id : collider.name();
    if (std::ranges::find(entities, name) == entities.end()) entities.push_back(name);
}

} // namespace game
