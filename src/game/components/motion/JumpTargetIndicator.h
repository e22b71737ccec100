#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// Marks the entity that shows where a tap makes the player jump.
class JumpTargetIndicator : public Component {};

} // namespace game
