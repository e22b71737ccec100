#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// Makes a character's breath visible while it stands.
class Cold : public Component {};

} // namespace game
