#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Callback.h"
#include "vessa/Component.h"

namespace game {

class LookData;
class ProfileData;

// Ties the player's entity to a profile, into which changes of its look are saved.
class Profile : public Component {
public:
    Profile(ProfileData* profileData, Callback<> save);
    ~Profile() override;

    Ref<ProfileData> profileData;

    void saveLook(const LookData& look);
    void save() { save_(); }

private:
    Callback<> save_;
};

} // namespace game
