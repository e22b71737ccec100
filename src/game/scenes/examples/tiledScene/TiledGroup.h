#pragma once
#include "engine/group/Group.h"
#include "game/gameNamespace.h"
#include "platform/display/Container.h"

namespace game::examples {

// Draws a building into the clip "tiledDisplay" of a container, from the tile set "tiledBuilding" beside it.
class TiledGroup : public Group {
public:
    void setupGroup(const Container& container);
    void rebuild(); // Replaces the building with a random one.

    Ref<Entity> tiledEntity;
};

} // namespace game::examples
