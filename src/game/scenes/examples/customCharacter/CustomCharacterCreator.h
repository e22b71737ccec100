#pragma once
#include "game/gameNamespace.h"
#include "platform/display/Container.h"
#include "vessa/Entity.h"

namespace game::examples {

// Gives a single clip the components with which a character moves and talks.
class CustomCharacterCreator {
public:
    // The entity is not added to a group. The id "player" makes it the player.
    static Ref<Entity> create(Container* container, DisplayObject* art, Point position, const std::string& id);
};

} // namespace game::examples
