#pragma once
#include "game/managers/IslandManager.h"

namespace game {

// An island also has learning activities, and a server may know more of the player than the device does.
class QVIslandManager : public IslandManager {};

} // namespace game
