#pragma once
#include "game/multiplayer/playerUpdate.h"
#include "vessa/Component.h"

namespace game {

// Marks the avatar that a load-test bot reports to the room, and remembers what was sent last.
class SFAnt : public Component, public LastSent {};

} // namespace game
