#pragma once
// What a player hears who comes back to an island after a week:
//
//     void Harbour::loaded() {
//         …
//         remind(*this, stored(MENDED_BOAT) ? "captain" : "carpenter");
//     }

#include "platform/base/Story.h"

#include <string>

namespace game {

class MoxRoredorScene;

// Whether the player has come from outside the island.
bool comesFromOutside(const MoxRoredorScene& scene);

// If nobody else speaks to a player who comes back, and he does nothing himself, the camera shows that character, who
// says his current line, or the given one. What the line starts waits until the player talks to him; only a star is
// given at once.
Story remind(MoxRoredorScene& scene, std::string guide, std::string line = "");

} // namespace game
