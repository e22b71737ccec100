#pragma once
// Creates characters that are drawn by one clip from the folder "npcs". In the clip, a child "bubble" marks the word
// balloon's position, and a child "npc" holds the character's frames.

#include "game/data/character/CharacterData.h"
#include "vessa/Entity.h"

namespace platform {
class Container;
}
namespace engine {
class Group;
}

namespace game::BitmapCharacterCreator {

// The entity's BitmapCharacter reports loadComplete when the clip has arrived, or has turned out to be missing.
Ref<Entity> createFromCharSceneData(Group& group, const Ref<CharacterSceneData>& sceneData,
                                    Container* container = nullptr);

} // namespace game::BitmapCharacterCreator
