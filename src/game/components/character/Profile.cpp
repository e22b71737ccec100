#include "game/components/character/Profile.h"

#include "game/data/character/LookConverter.h"
#include "game/data/profile/ProfileData.h"
#include "game/managers/ProfileManager.h"

namespace game {

Profile::Profile(ProfileManager* manager, ProfileData* profileData) : profileData(profileData), manager_(manager) {}

Profile::~Profile() = default;

void Profile::saveLook(const LookData& look) {
    profileData->look = LookConverter::playerLookFromLookData(look);
    save();
}

void Profile::save() {
    if (manager_) manager_->save();
}

} // namespace game
