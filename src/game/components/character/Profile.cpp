/*
 * Converts a look to the player's form, stores it in the profile and then calls the save callback.
 */
#include "game/components/character/Profile.h"

#include "game/data/character/LookConverter.h"
#include "game/data/profile/ProfileData.h"

namespace game {

Profile::Profile(ProfileData* profileData, Callback<> save) : profileData(profileData), save_(std::move(save)) {}

// Defined here, where ProfileData is complete; the header only declares it.
Profile::~Profile() = default;

void Profile::saveLook(const LookData& look) {
    profileData->look = LookConverter::playerLookFromLookData(look);
    save();
}

} // namespace game
