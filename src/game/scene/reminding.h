#pragma once
// What a player hears who comes back to an island after a week:
//
//     void Harbour::loaded() {
//         …
//         remind(*this, stored(MENDED_BOAT) ? "captain" : "carpenter");
//     }
//
// What holds for the whole island stands in a "dialog.xml" that its scenes share, in the order of the story. Each line
// is one that somebody has said to the player. The first one whose event is not stored yet is heard, unless an earlier
// one tells what he was doing:
//
//     <npc id="memory" bodiless="true">
//       <statement id="while hasItem_wood" audioUrl="…">Take the wood to the boat!</statement>
//       <statement id="until boat_mended" audioUrl="…">The boat is broken. Talk to the carpenter!</statement>
//     </npc>

#include "game/gameNamespace.h"
#include "platform/base/Story.h"

#include <span>
#include <string>

namespace game {

class MoxRoredorScene;
class Scene;

// Whether the player has been on the island before, and now comes from another one, from the map or from outside the
// game.
bool comesBack(const Scene& scene);

// If the player comes back, and nobody speaks to him until he stands about, that character says his current line, or
// the given one. If it would start something, the island's memory speaks instead, by the mouth of whoever in the scene
// once said so. Without him, the words alone are said, and what they start waits until the player talks to the
// character. Without a character, the memory is heard from above.
//
// Whoever has a star for the player speaks first, and gives it at once.
Story remind(MoxRoredorScene& scene, std::string guide = "", std::string line = "");

// Who tells what is next in one of the island's scenes, from one event until another.
struct Host {
    std::string_view folder, id, until = {}, since = {};
    std::string_view line = {}; // What he says, if it isn't his current line.
};
// Returns the scene's first host whose time it is, or an empty one.
Host hostOf(const MoxRoredorScene& scene, std::span<const Host> hosts);
inline Story remind(MoxRoredorScene& scene, const Host& host) {
    return remind(scene, std::string(host.id), std::string(host.line));
}

} // namespace game
