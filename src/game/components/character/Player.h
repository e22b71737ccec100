#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// Marks the player's avatar.
class Player : public Component {};

} // namespace game
