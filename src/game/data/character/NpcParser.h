#pragma once
// Parses a scene's "npcs.xml". An element with an `event` describes the character after that event; what it leaves out
// comes from the element without one. An event during the visit only changes what its own element names, so that a
// character stays where the scene has moved it.
//
//     <npcs>
//         <npc id="rita"><position><x>500</x><y>800</y></position><skin><hair>4</hair></skin></npc>
//         <npc id="rita" event="got_hat"><skin><facial>cap</facial></skin></npc>
//     </npcs>

#include "game/data/character/CharacterData.h"

namespace game {
class PartDefaults;
}

namespace game::NpcParser {

// Returns the characters by id, in the order of their first element. A malformed element is logged and skipped.
[[nodiscard]] Map<Ref<CharacterSceneData>> parse(const Xml& file, const PartDefaults& randomLooks);
// Parses one element. Throws if a random skin names an unknown gender.
[[nodiscard]] Ref<CharacterData> parseCharacter(const Xml& npc, const PartDefaults& randomLooks);

} // namespace game::NpcParser
