#pragma once
#include "engine/Manager.h"
#include "game/data/profile/GlobalData.h"
#include "game/data/profile/ProfileData.h"
#include "platform/base/Signal.h"

namespace game {

class LongTermMemoryManager;
class LookData;

// Owns the device's player profiles and knows the active one. All progress lives in ProfileData and is never cached
// elsewhere, so switching players needs no clean-up.
//
// Calling save() is cheap: all calls within a turn are coalesced into one write after it.
class ProfileManager : public Manager {
public:
    static constexpr std::string_view CURRENT_PROFILE_VERSION = "1.2", defaultProfileId = "default1";
    static constexpr int MAX_CLOSET_LOOKS = 30;

    const Map<Ref<ProfileData>>& profiles() const { return profiles_; } // by login
    const Ref<ProfileData>& active() const { return active_; }          // Null after the active profile was removed.
    const Ref<GlobalData>& globalData() const { return globalData_; }

    Signal<ProfileData&> activated; // Dispatched after a profile has become active or has been refilled.
    Signal<const LookData&> onLookSaved;

    Ref<ProfileData> create(const std::string& login, bool makeActive = false);
    void add(const Ref<ProfileData>&, bool makeActive = false); // Does not save.
    void remove(ProfileData*);
    void clear(const std::string& login = ""); // Clears the store and resets one profile, or all without a login.

    Ref<ProfileData> getProfile(std::string_view login) const;
    bool playersLost() const { return playersLost_; } // The saved players could not be read, nor their backup.
    bool checkForProfile(std::string_view login) const { return profiles_.has(login); }
    void setActiveLogin(std::string_view login);
    void updateLogin(const std::string& from, const std::string& to);

    void save();
    void saveGlobalData();

    void construct() override;
    static void upgradeProfile(ProfileData&);

private:
    void restore();
    void keepLaterProfiles();
    Value read(const std::string& name, bool (*isValid)(const Value&));
    void serialiseChanges();
    void write(const std::string& name, const Value&);
    void activate(const Ref<ProfileData>&);

    Ref<LongTermMemoryManager> memory_;
    Map<Ref<ProfileData>> profiles_;
    Ref<ProfileData> active_;
    Ref<GlobalData> globalData_;
    bool playersLost_ = false;
    bool profilesChanged_ = false, globalDataChanged_ = false;
};

} // namespace game
