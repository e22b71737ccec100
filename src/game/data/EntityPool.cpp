/*
 * Hands out entities newest first and discards them oldest first. The back of a kind's vector is
 * the top of its stack: release appends there, request pops there, and an overflow erases the
 * front. Transfer takes an entity from one kind, then releases it into the other under that kind's
 * capacity.
 */
#include "game/data/EntityPool.h"

#include "engine/group/Group.h"
#include "engine/util/entityLookup.h"

#include <algorithm>

namespace game {

bool EntityPool::release(const Ref<Entity>& entity, const std::string& kind) {
    Entities& entities = kinds_[kind];
    if (std::ranges::count(entities, entity)) return false;
    // The first release into a kind records a capacity of 50 unless setSize came before; a later
    // setSize still applies.
    const size_t capacity = capacities_.try_emplace(kind, defaultCapacity).first->second;
    Ref<Entity> dropped;
    if (!entities.empty() && entities.size() >= capacity) {
        // This reference keeps the entity alive past the erase, for the check below.
        dropped = entities.front();
        entities.erase(entities.begin());
    }
    entities.push_back(entity);
    if (dropped && dropped->isSleeping())
        if (const Ref<Group> group = getOwningGroup(dropped)) group->removeEntity(dropped);
    return true;
}

Ref<Entity> EntityPool::request(const std::string& kind) {
    const auto found = kinds_.find(kind);
    if (found == kinds_.end() || found->second.empty()) return nullptr;
    const Ref<Entity> newest = found->second.back();
    found->second.pop_back();
    return newest;
}

Ref<Entity> EntityPool::transfer(const std::string& from, const std::string& to, const Entity* entity) {
    Ref<Entity> taken;
    if (!entity) taken = request(from);
    else if (const auto source = kinds_.find(from); source != kinds_.end()) {
        Entities& entities = source->second;
        if (const auto at = std::ranges::find(entities, entity, &Ref<Entity>::get); at != entities.end()) {
            taken = *at;
            entities.erase(at);
        }
    }
    // If the target already holds the entity, release changes nothing and the entity is still
    // returned.
    if (taken) release(taken, to);
    return taken;
}

const EntityPool::Entities* EntityPool::getPool(const std::string& kind) const {
    const auto found = kinds_.find(kind);
    return found == kinds_.end() ? nullptr : &found->second;
}

void EntityPool::empty(Group* group) {
    // `kinds_` is already empty while the group removes the entities, so a call back into the pool
    // cannot disturb the loop.
    for (const auto& [kind, entities] : std::exchange(kinds_, {}))
        for (const Ref<Entity>& entity : entities) group->removeEntity(entity, WAIT);
}

void EntityPool::destroy() {
    kinds_.clear();
    capacities_.clear();
}

} // namespace game
