#pragma once
// Costumes that a card or a story puts on the player, and takes off again. Both are saved:
//
//     await(putOnCostume(*shellApi, costumeOf({{"facial", "greenknight"}, {"shirt", "astroguard1"}})));
//
// What he wore below is remembered, and comes back when he takes the costume off.

#include "game/data/character/LookData.h"
#include "platform/base/Done.h"

namespace engine {
class ShellApi;
}

namespace game {

class ProfileData;

// Returns the look that consists of these parts: {{"hair", "12"}, {"shirt", "7"}}
LookData costumeOf(std::initializer_list<std::pair<std::string_view, Value>> parts);

// Completes when the costume is shown.
Done putOnCostume(ShellApi& shellApi, const LookData& costume);
void takeOffCostume(ShellApi& shellApi, const LookData& costume);

// Returns what of the player's own a costume has replaced, or none if he has since changed that in another way. It is
// forgotten either way.
Value uncoverPart(ProfileData& profile, std::string_view aspect, const Value& worn);

} // namespace game
