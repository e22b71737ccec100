#pragma once
#include "game/gameNamespace.h"
#include "vessa/Entity.h"

#include <map>

namespace engine {
class Group;
}

namespace game {

// Keeps ready-made entities for reuse, in a stack for each kind. The entities stay in their groups.
class EntityPool {
public:
    static constexpr char DEFAULT_TYPE[] = "any";
    static constexpr size_t defaultCapacity = 50;
    using Entities = std::vector<Ref<Entity>>;

    // Puts an entity into a kind, and returns false if it is there already. A full kind forgets its oldest entity, and
    // removes it from its group if it sleeps.
    bool release(const Ref<Entity>& entity, const std::string& kind = DEFAULT_TYPE);
    Ref<Entity> request(const std::string& kind = DEFAULT_TYPE); // Takes out the newest entity, or returns null.
    // Moves the given entity, or else the newest, to another kind. Returns null if the source does not hold it.
    Ref<Entity> transfer(const std::string& from, const std::string& to, const Entity* entity = nullptr);

    void setSize(const std::string& kind, size_t capacity) { capacities_[kind] = capacity; }
    const Entities* getPool(const std::string& kind) const; // Oldest first; null for a kind that was never used.

    void empty(Group* group); // Removes all entities from the group after the update. The capacities stay.
    void destroy();           // Forgets all entities and capacities.

private:
    std::map<std::string, Entities> kinds_;
    std::map<std::string, size_t> capacities_;
};

class EntityPoolComponent : public Component {
public:
    EntityPool pool;
    void destroy() override { pool.destroy(); }
};

} // namespace game
