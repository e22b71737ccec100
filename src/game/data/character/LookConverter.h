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

// Looks in the forms in which they are kept and sent.
namespace game::LookConverter {

Ref<PlayerLook> playerLookFromLookData(const LookData&);
LookData lookDataFromPlayerLook(const PlayerLook&);

// The form of other players and of the older edition: eighteen fields, without "eyes" and "item2". The line colour is
// that of a character's legs; by default the skin's.
//
//     0,16764057,5382915,16764057,100,3,1,2,4,11,bald,1,1,1,1,1,1,none:
std::string getLookStringFromLookData(const LookData&, const Value& lineColor = {});
LookData lookDataFromLookString(std::string_view); // with too few fields it is no look, and empty

// Such a string of the older edition, which brings followers, too. They take the place of those in the profile.
Ref<PlayerLook> playerLookFromLookString(ShellApi&, std::string_view, const Ref<ProfileData>&,
                                         const PartKeyLibrary* = nullptr);
// The same look in its store of avatars.
void applyLookDataToLegacyRecord(const LookData&, const Value& lineColor, ValueMap& record);

} // namespace game::LookConverter
