#pragma once
#include "game/data/island/IslandEvents.h"

namespace game::examples {

// The developers' island: a scene for each thing that the engine can do. Only the console leads there.
class ExamplesEvents : public IslandEvents {
public:
    ExamplesEvents();
};

} // namespace game::examples
