#pragma once
#include "game/gameNamespace.h"

namespace game {

// The basic systems that data may name.
void registerSystems();

} // namespace game
