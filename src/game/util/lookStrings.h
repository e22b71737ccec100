#pragma once
#include "game/gameNamespace.h"
#include "vessa/Entity.h"

namespace engine {
class ShellApi;
}

namespace game::LookConverter {

// Returns the look string of a character, with the colour of its legs. The character must have a Skin.
std::string getLookString(const Ref<Entity>& character);
// Returns that of the player's entity, or else that of the active profile's saved look.
std::string assertLookString(ShellApi&);

} // namespace game::LookConverter
