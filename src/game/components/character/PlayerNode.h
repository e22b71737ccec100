#pragma once
#include "engine/components/Spatial.h"
#include "game/components/character/Player.h"
#include "vessa/Node.h"

namespace game {

// Selects the player's avatar, for systems that need to know where it is.
struct PlayerNode : Node {
    Slot<Player> player;
    Slot<Spatial> spatial;
};

} // namespace game
