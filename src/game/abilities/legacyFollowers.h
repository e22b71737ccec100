#pragma once
#include "game/gameNamespace.h"

namespace engine {
class ShellApi;
}

namespace game {

class SpecialAbilityData;

// These keep the player's followers in the legacy game's character store too. They do nothing for other abilities,
// outside a web page, or without server storage.
void addLegacyFollower(ShellApi& shellApi, const SpecialAbilityData& ability);
void removeLegacyFollower(ShellApi& shellApi, const SpecialAbilityData& ability);

} // namespace game
