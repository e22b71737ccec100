#pragma once
#include "game/data/character/LookData.h"
#include "game/data/character/PlayerLook.h"

namespace engine {
class ShellApi;
}

namespace game {
class PartKeyLibrary;
class ProfileData;
} // namespace game

// Converts looks between their runtime, saved and network formats.
namespace game::LookConverter {

Ref<PlayerLook> playerLookFromLookData(const LookData&);
LookData lookDataFromPlayerLook(const PlayerLook&);

// The look string of multiplayer and the legacy game has eighteen fields, without "eyes" and "item2". The line colour
// is that of the legs, and defaults to the skin colour.
//
//     0,16764057,5382915,16764057,100,3,1,2,4,11,bald,1,1,1,1,1,1,none:
std::string getLookStringFromLookData(const LookData&, const Value& lineColor = {});
// Returns an empty look if the string has too few fields.
LookData lookDataFromLookString(std::string_view lookString);

// Parses a legacy look string. Its followers replace those in the profile.
Ref<PlayerLook> playerLookFromLookString(ShellApi&, std::string_view lookString, const Ref<ProfileData>&,
                                         const PartKeyLibrary* partKeys = nullptr);
// Writes a look into an avatar record of the legacy game.
void applyLookDataToLegacyRecord(const LookData&, const Value& lineColor, ValueMap& record);

} // namespace game::LookConverter
