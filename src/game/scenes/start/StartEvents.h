#pragma once
#include "game/data/island/IslandEvents.h"

namespace game::start {

// The island of the start screen, which is its only scene.
class StartEvents : public IslandEvents {
public:
    StartEvents();
};

} // namespace game::start
