/*
 * Leads the player through the panels as a state machine. show() adds a panel and points nextStep_
 * at the step back, and an answer usually points it forward through continueWith(). Nothing
 * follows until the panel has been removed: panelRemoved() then runs whatever nextStep_ holds, so
 * going back and going on share one path. A new profile is filled in panel by panel in
 * profileData_, and getLookAndName() completes and saves it before the map is loaded.
 */
#include "game/scenes/start/startScreen/StartScreen.h"

#include "app/AppConfig.h"
#include "app/LanguageCode.h"
#include "engine/ShellApi.h"
#include "engine/components/Interaction.h"
#include "engine/systems/MotionSystem.h"
#include "engine/systems/RenderSystem.h"
#include "engine/systems/TweenSystem.h"
#include "engine/util/PlatformUtils.h"
#include "game/creators/ui/ButtonCreator.h"
#include "game/data/character/LookConverter.h"
#include "game/managers/ProfileManager.h"
#include "game/proxy/Deployment.h"
#include "game/scenes/map/map/Map.h"
#include "game/scenes/start/startScreen/NotificationSystem.h"
#include "game/scenes/start/startScreen/groups/AgeGroup.h"
#include "game/scenes/start/startScreen/groups/CustomizerGroup.h"
#include "game/scenes/start/startScreen/groups/DialGroup.h"
#include "game/scenes/start/startScreen/groups/GenderGroup.h"
#include "game/scenes/start/startScreen/groups/LoginGroup.h"
#include "game/scenes/start/startScreen/groups/ProfileGroup.h"
#include "game/scenes/start/startScreen/groups/UserGroup.h"
#include "game/scenes/start/startScreen/groups/panelParts.h"
#include "game/systems/input/InteractionSystem.h"
#include "game/systems/motion/EdgeSystem.h"
#include "game/systems/motion/PositionSmoothingSystem.h"
#include "game/systems/motion/ThresholdSystem.h"
#include "game/util/TimelineUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"

namespace game::start {

// The header only declares ProfileData and SlidingPanel, so construction and destruction of the
// members that refer to them are placed here, where both types are complete.
StartScreen::StartScreen() = default;
StartScreen::~StartScreen() = default;

// --- Set-up

void StartScreen::load() { loadFiles({"startScreen", "sounds.xml"}).then(this, &StartScreen::loaded); }

void StartScreen::loaded() {
    const Ref<Clip> screen = groupContainer->add(getAsset("startScreen").clip());
    content_ = screen->child<Container>("content");
    panelContainer_ = content_->child<Container>("group");

    addSystem<RenderSystem>();
    addSystem<TweenSystem>();
    addSystem<InteractionSystem>();
    addSystem<ThresholdSystem>();
    addSystem<NotificationSystem>();
    addSystem<EdgeSystem>();
    addSystem<MotionSystem>(); // For the new avatar's leap.
    addSystem<PositionSmoothingSystem>();

    setupLayout();
    setupBackButton();
    // Must come after the back button is set up, because the steps hide, show and unlock it. On
    // the first run state_ is LOGIN_STATE.
    setNewState();
    Scene::loaded();
}

void StartScreen::destroy() {
    content_ = panelContainer_ = nullptr;
    profileData_ = replacedProfile_ = nullptr;
    backButton_ = {};
    Scene::destroy();
}

void StartScreen::setupLayout() {
    // The art is laid out for 960 by 640, and each axis is stretched on its own: a view of 1920 by
    // 960 gives 2 and 1.5.
    const Point view = shellApi->viewport(), stretch{view.x / 960, view.y / 640};

    const Ref<Clip> background = content_->child<Clip>("background");
    background->setPosition({});
    background->setScale(stretch.x, stretch.y);
    if (PlatformUtils::inBrowser()) convertToBitmap(background);

    panelContainer_->setPosition(view * 0.5);

    const Ref<Clip> logo = content_->child<Clip>("logo");
    logo->setPosition({view.x / 2, 10});
    // Multiplies the logo's own scale, whereas the background's scale is replaced.
    logo->setScale(logo->scaleX() * stretch.x, logo->scaleY() * stretch.y);

    if (const Ref<Clip> foreground = content_->child<Clip>("fg")) {
        foreground->setPosition({view.x / 2, view.y});
        TimelineUtils::convertAllClips(foreground, {.group = this});
    }
}

// --- The back button

void StartScreen::setupBackButton() {
    backButton_ = createButton(*this, content_->child<Clip>("backButton"), {this, &StartScreen::onBackClick},
                               {.isStatic = false, .bitmap = true, .bitmapScale = 4}, "backButton");
    bob(backButton_, {.property = "y", .magnitude = 5, .rate = 0.05});
    backButton_.hide();
}

void StartScreen::lockBackButton(bool lock) { backButton_->get<Interaction>()->lock = lock; }

void StartScreen::onBackClick() {
    // A click is dropped while the button is locked, when the panel is gone, or when the state has
    // no step back.
    if (backButton_->get<Interaction>()->lock || !panel_ || !nextStep_) return;
    lockBackButton(true);
    playEffect(*this, CLICK_SOUND);
    // Closing is enough, since the removal of the panel runs nextStep_, which still leads back.
    // The lock above keeps a second click from closing it twice.
    panel_->close();
}

// The customizer leads back to the age panel even if the age came from the dial. The login and
// user panels have nothing before them and get null.
StartScreen::Step StartScreen::stepBack(State state) {
    switch (state) {
    case PROFILE_STATE:
    case GENDER_STATE: return &StartScreen::setupUserState;
    case AGE_STATE: return &StartScreen::setupGenderState;
    case AGE_DIAL_STATE:
    case CUSTOMIZER_STATE: return &StartScreen::setupAgeState;
    default: return nullptr;
    }
}

// --- From panel to panel

template <class Panel, class Handler, class... A> void StartScreen::show(State state, Handler handler, A... arguments) {
    state_ = state;
    nextStep_ = stepBack(state);
    const auto panel = make<Panel>(panelContainer_, arguments...);
    // The button was locked when the last panel was answered or left by it, and stays so until the
    // new panel reports that it is ready.
    panel->ready.addOnce(this, [this] { lockBackButton(false); });
    panel->clicked.addOnce(this, handler);
    panel->removed.addOnce(this, &StartScreen::panelRemoved);
    panel_ = panel;
    // Added last, so that the handlers are in place before the panel can send a signal from being
    // added.
    addChildGroup(panel);
}

void StartScreen::panelRemoved() {
    // A panel is also removed when the scene is, and then nothing must follow it.
    if (nextStep_ && !removalPending) (this->*nextStep_)();
}

// getGender() and getAge() pass the state of the next panel. getUser() and getProfile() pass their
// own state again, for which setNewState() runs a check of the answer instead of showing the
// panel.
void StartScreen::continueWith(State state) {
    state_ = state;
    nextStep_ = &StartScreen::setNewState;
    lockBackButton(true);
}

void StartScreen::setNewState() {
    trace("current state: {}", static_cast<int>(state_));
    switch (state_) {
    // Mobile systems skip the login panel and begin with the user panel.
    case LOGIN_STATE: return PlatformUtils::isMobileOS() ? setupUserState() : setupLoginState();
    case GENDER_STATE: return setupGenderState();
    case AGE_STATE: return setupAgeState();
    case AGE_DIAL_STATE: return setupAgeDialState();
    case CUSTOMIZER_STATE: return setupCustomizerState();
    case USER_STATE: return checkUser();
    case PROFILE_STATE: return checkProfile();
    }
}

void StartScreen::setupLoginState() {
    backButton_.hide();
    if (AppConfig::storeToExternal || Deployment::current().hasTestAccount())
        return show<LoginGroup>(LOGIN_STATE, &StartScreen::getLogin);
    setupGuestState(); // There is nowhere to sign in.
}

void StartScreen::setupGuestState() {
    if (!completeProfiles(*shellApi).empty()) return setupUserState();
    const Ref<ProfileData> last = shellApi->currentProfile();
    // There may be no current profile, so that is tested first. If one of the conditions fails, a
    // new profile is started.
    const bool unfinished = last && !last->profileComplete && isOpen(*last);
    unfinished ? continueProfile(last) : startNewProfile();
    // Both branches have set profileData_ by now, which getGender() needs to store its answer.
    setupGenderState();
}

// Hidden because no step leads back from this panel. checkUser() shows the button again for the
// panels after it.
void StartScreen::setupUserState() {
    backButton_.hide();
    show<UserGroup>(USER_STATE, &StartScreen::getUser);
}

void StartScreen::setupProfileState() {
    show<ProfileGroup>(PROFILE_STATE, &StartScreen::getProfile, overwriteProfile_);
}
void StartScreen::setupGenderState() { show<GenderGroup>(GENDER_STATE, &StartScreen::getGender); }
void StartScreen::setupAgeState() { show<AgeGroup>(AGE_STATE, &StartScreen::getAge); }
void StartScreen::setupAgeDialState() { show<DialGroup>(AGE_DIAL_STATE, &StartScreen::getAge); }

void StartScreen::setupCustomizerState() {
    // The gender must have been stored already, as the customizer is built from it.
    show<CustomizerGroup>(CUSTOMIZER_STATE, &StartScreen::getLookAndName, profileData_->gender);
}

// --- The panels' answers

void StartScreen::getLogin() {
    // Set directly, because continueWith() would go through setNewState(), and LOGIN_STATE would
    // bring up the login panel again.
    nextStep_ = &StartScreen::setupGuestState;
    lockBackButton(true);
}

void StartScreen::getUser(bool isNew) {
    newUser_ = isNew;
    shellApi->track(isNew ? "NewUserClicked" : "ReturnUserClicked");
    continueWith(USER_STATE);
}

void StartScreen::checkUser() {
    backButton_.show();
    // With 6 complete profiles a new player must first choose one to replace. With 5, a new
    // profile is started at once. A returning player sees the same panel, but to choose a profile
    // to play.
    overwriteProfile_ = newUser_ && completeProfiles(*shellApi).size() >= MAX_PROFILES;
    // Forgets a choice made before the player went back to the user panel, or getLookAndName()
    // would still remove that profile.
    replacedProfile_ = nullptr;
    if (!newUser_ || overwriteProfile_) return setupProfileState();
    startNewProfile();
    setupGenderState();
}

void StartScreen::getProfile(ProfileData& profile) {
    if (overwriteProfile_) {
        // The old profile is just remembered here. It stays in place until the new one is
        // finished, so giving up halfway does not lose it.
        replacedProfile_ = &profile;
        startNewProfile();
    } else shellApi->profileManager()->setActiveLogin(profile.login);
    continueWith(PROFILE_STATE);
}

// newUser_ still holds the answer from the user panel: a new player has just chosen the profile to
// replace, a returning one the profile to play.
void StartScreen::checkProfile() { newUser_ ? setupGenderState() : loadMap(); }

void StartScreen::getGender(const std::string& gender) {
    profileData_->gender = gender;
    continueWith(AGE_STATE);
}

void StartScreen::getAge(int age) {
    profileData_->age = age;
    // An age of 12 goes on to the customizer, while 0 or less opens the dial. The dial answers
    // here too, so a 0 from it shows the dial again.
    continueWith(age > 0 ? CUSTOMIZER_STATE : AGE_DIAL_STATE);
}

void StartScreen::getLookAndName(const LookData& look, const std::string& firstName, const std::string& lastName) {
    profileData_->look = LookConverter::playerLookFromLookData(look);
    profileData_->avatarFirstName = firstName;
    profileData_->avatarLastName = lastName;
    profileData_->preferredLanguage = LanguageCode::NUMBER_BR;
    profileData_->profileComplete = true;
    if (replacedProfile_) shellApi->profileManager()->remove(replacedProfile_);
    // The profile was added once when it was begun. It is added again now that it is complete, and
    // before the game is saved.
    shellApi->profileManager()->add(profileData_, true);
    shellApi->saveGame();
    loadMap();
}

// --- Profiles

void StartScreen::startNewProfile() { continueProfile(make<ProfileData>(getNextDefaultProfileLoginName())); }

// New and unfinished profiles both pass through here. It must run before the panels' answers
// arrive, because they write to profileData_ without testing it for null.
void StartScreen::continueProfile(const Ref<ProfileData>& unfinished) {
    profileData_ = unfinished;
    profileData_->isGuest = true;
    shellApi->profileManager()->add(profileData_, true);
}

// Takes the lowest free number: if default0 and default2 exist, the result is default1.
std::string StartScreen::getNextDefaultProfileLoginName() const {
    for (int number = 0;; ++number)
        if (std::string login = "default" + std::to_string(number); !shellApi->profileManager()->checkForProfile(login))
            return login;
}

void StartScreen::loadMap() {
    // Keeps a back click from closing the panel while the map is loading.
    lockBackButton(true);
    shellApi->loadScene(&classOf<map::Map>);
}

} // namespace game::start
