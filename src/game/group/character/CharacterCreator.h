#pragma once
// Creates rig characters. The entity is an empty shell until the CharacterUpdateSystem has built it. Most code asks a
// CharacterGroup instead.

#include "game/data/character/CharacterData.h"
#include "vessa/Entity.h"

namespace platform {
class Container;
}
namespace engine {
class Group;
}

namespace game::CharacterCreator {

// The character follows the game's events. It is built as soon as one of them has a record.
Ref<Entity> createFromCharSceneData(Group& group, const Ref<CharacterSceneData>& sceneData,
                                    Container* container = nullptr);
Ref<Entity> createFromCharData(Group& group, const Ref<CharacterData>& data, Container* container = nullptr);

// Adds the systems that characters need.
void addSystems(Group& group);

// Makes the whole figure take the pointer, including the gaps between its parts.
void addClickArea(Entity& character);

} // namespace game::CharacterCreator
