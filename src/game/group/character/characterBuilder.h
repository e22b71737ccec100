#pragma once
// The steps by which the CharacterUpdateSystem turns a shell into a character.

#include "game/gameNamespace.h"
#include "vessa/Entity.h"

namespace game {
class VariantData;
}

namespace game::characterBuilder {

// Adds the size, rig, skin, springs, limbs, the first animation slot, and the components of the character's type.
void build(const Ref<Entity>& character, const VariantData& variant);
// Applies the selected record: look, position, direction, scale and behaviour.
void applyRecord(const Ref<Entity>& character);
// Puts a new character into its pose at once and makes it visible, so that it never appears half assembled.
void reveal(const Ref<Entity>& character);
// Draws or removes the soft shadow at a character's feet. It is part of the figure's own drawing, like the click area.
void castShadow(Entity& character, bool stands);

} // namespace game::characterBuilder
