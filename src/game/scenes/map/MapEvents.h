#pragma once
#include "game/data/island/IslandEvents.h"

namespace game::map {

// The island of the world map, which is its only scene.
class MapEvents : public IslandEvents {
public:
    MapEvents();
};

} // namespace game::map
