#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"
#include "vessa/Entity.h"

namespace game {

// The colliders that touched a hit in this motion step, in the order found. Each is listed by its Id or else its name.
class EntityIdList : public Component {
public:
    std::vector<std::string> entities;

    bool hasEntities() const { return !entities.empty(); }
    void add(Entity& collider); // Does nothing if the collider is listed already.
};

} // namespace game
