#pragma once
// Words for a player who comes back to an island after a pause, and is told what is next.

#include "game/scene/Character.h"

namespace game {

class Scene;

// Returns whether the player has come from another island, from the map or from outside the game.
bool comesBack(const Scene& scene);

// Returns whether a character's current line, with all that he says after it, only speaks. One that gives something or
// starts a game must wait until the player talks to him.
bool onlySpeaks(const Character& speaker);

} // namespace game
