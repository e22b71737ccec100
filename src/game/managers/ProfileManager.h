#pragma once
#include "engine/Manager.h"
#include "game/data/profile/GlobalData.h"
#include "game/data/profile/ProfileData.h"
#include "platform/base/Signal.h"

namespace game {

class LongTermMemoryManager;
class LookData;

// The players of this device, and who of them plays. All progress of a player lies in his ProfileData and nowhere else:
// whoever shows or changes it asks for the active one each time.
//
// A save is cheap to ask for. It is made once, when the turn has ended, with all that the turn has changed.
class ProfileManager : public Manager {
public:
    static constexpr std::string_view CURRENT_PROFILE_VERSION = "1.2", defaultProfileId = "default1";
    static constexpr int MAX_CLOSET_LOOKS = 30;

    const Map<Ref<ProfileData>>& profiles() const { return profiles_; } // by login
    const Ref<ProfileData>& active() const { return active_; }          // none after he was removed
    const Ref<GlobalData>& globalData() const { return globalData_; }

    Signal<ProfileData&> activated; // another player, or one whose profile has been filled; the new one is active
    Signal<const LookData&> onLookSaved;

    Ref<ProfileData> create(const std::string& login, bool makeActive = false);
    void add(const Ref<ProfileData>&, bool makeActive = false); // does not save
    void remove(ProfileData*);
    void clear(const std::string& login = ""); // the whole store; the others stay only when a login is given

    Ref<ProfileData> getProfile(std::string_view login) const;
    bool checkForProfile(std::string_view login) const { return profiles_.has(login); }
    void setActiveLogin(std::string_view login);
    void updateLogin(const std::string& from, const std::string& to);

    void save();
    void saveGlobalData();

    void construct() override;
    static void upgradeProfile(ProfileData&);

private:
    void restore();
    Value read(const std::string& name);
    void bringUpToDate();
    void write(const std::string& name, const Value&);
    void activate(const Ref<ProfileData>&);

    Ref<LongTermMemoryManager> memory_;
    Map<Ref<ProfileData>> profiles_;
    Ref<ProfileData> active_;
    Ref<GlobalData> globalData_;
    bool profilesChanged_ = false, globalDataChanged_ = false;
};

} // namespace game
