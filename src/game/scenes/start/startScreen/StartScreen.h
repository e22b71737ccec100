#pragma once
// The first scene. It leads through a row of panels to a profile, and then loads the world map:
//
//     user ─ new ─ (profile to replace) ─ gender ─ age ─ (dial) ─ customizer ─ map
//          └ returning ─ profile ─ map
//
// With a mouse, the login panel comes first if there is a server to sign in to, and the first player on a device begins
// with the gender panel.

#include "game/scene/Scene.h"

namespace game {
class LookData;
class ProfileData;
} // namespace game

namespace game::start {

class SlidingPanel;

class StartScreen : public Scene {
public:
    // A new profile must replace an old one once this many are complete.
    static constexpr size_t MAX_PROFILES = 6;

    enum State { LOGIN_STATE, GENDER_STATE, AGE_STATE, AGE_DIAL_STATE, CUSTOMIZER_STATE, USER_STATE, PROFILE_STATE };

    StartScreen();
    ~StartScreen() override;

    void load() override;
    void loaded() override;
    void destroy() override;

private:
    using Step = void (StartScreen::*)();

    void setupLayout();
    void setupBackButton();
    void onBackClick();
    void lockBackButton(bool lock);
    static Step stepBack(State state); // Shows the panel before that one. Null for a first panel.

    // Adds a panel, whose answer goes to `handler`.
    template <class Panel, class Handler, class... A> void show(State state, Handler handler, A... arguments);
    void panelRemoved();
    // Locks the back button, and enters the state when the current panel has left.
    void continueWith(State state);
    void setNewState();

    void setupLoginState();
    // Offers a way back if somebody has finished an avatar on this device. Else it goes on with the profile of whoever
    // has only begun one, so that no empty profiles pile up.
    void setupGuestState();
    void setupUserState();
    void setupProfileState();
    void setupGenderState();
    void setupAgeState();
    void setupAgeDialState();
    void setupCustomizerState();

    void getLogin();
    void getUser(bool isNew);
    void getProfile(ProfileData& profile);
    void getGender(const std::string& gender);
    void getAge(int age);
    void getLookAndName(const LookData& look, const std::string& firstName, const std::string& lastName);

    void checkUser();
    void checkProfile();
    void startNewProfile();
    void continueProfile(const Ref<ProfileData>& unfinished);
    std::string getNextDefaultProfileLoginName() const;
    void loadMap();

    State state_ = LOGIN_STATE;
    Step nextStep_ = nullptr; // Runs when the panel has left. It leads back until the panel has answered.
    bool newUser_ = false, overwriteProfile_ = false;
    Ref<ProfileData> profileData_;     // The profile that is being made.
    Ref<ProfileData> replacedProfile_; // The finished one whose place it takes, once it is finished too.
    Ref<Container> content_, panelContainer_;
    Weak<SlidingPanel> panel_;
    Thing backButton_;
};

} // namespace game::start
