#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

class LookData;
class ProfileData;
class ProfileManager;

// Ties the player's entity to a profile, into which changes of its look are saved.
class Profile : public Component {
public:
    Profile(ProfileManager* manager, ProfileData* profileData);
    ~Profile() override;

    Ref<ProfileData> profileData;

    void saveLook(const LookData& look);
    void save();

private:
    Weak<ProfileManager> manager_;
};

} // namespace game
