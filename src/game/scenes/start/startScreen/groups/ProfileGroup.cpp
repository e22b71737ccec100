/*
 * Lets the player choose among the stored profiles, each shown as a button with a name and a
 * portrait. `loaded` collects the profiles, and `build` makes the buttons and then draws the
 * portraits one after another with a single hidden character. A warning, if asked for, keeps the
 * profile buttons locked until it is closed. `choose` closes the panel and sends the profile
 * through `clicked`.
 */
#include "game/scenes/start/startScreen/groups/ProfileGroup.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Interaction.h"
#include "engine/data/display/SharedBitmap.h"
#include "engine/util/Assert.h"
#include "engine/util/BitmapUtils.h"
#include "game/data/character/LookConverter.h"
#include "game/group/CharacterGroup.h"
#include "game/scenes/start/startScreen/groups/panelParts.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"

namespace game::start {

namespace {

constexpr char listError[] = "ProfileSelectionApplyLookError", avatarError[] = "ProfileSelectionAddAvatarError",
               portraitError[] = "ProfileSelectionSetupLookButtonError";

// Runs one step of the set-up. A stored profile may hold anything, so a failure is reported with the step's name.
template <class F> auto attempt(const char* error, const char* step, F&& action) {
    // Returns whatever the step returns, so it serves steps with and without a result. It catches
    // exceptions derived from `std::exception` and no others.
    try {
        return action();
    } catch (const std::exception&) { Assert::error(error, step); }
}

} // namespace

ProfileGroup::ProfileGroup(Container* container, bool deleteProfile)
    : SlidingPanel(container, "profileGroup", {"profile", "profileButton"}), deleteProfile_(deleteProfile) {}

void ProfileGroup::loaded() {
    SlidingPanel::loaded();
    profiles_ = attempt(listError, "sortProfiles", [&] { return completeProfiles(*shellApi); });
    // With a single profile there is nothing to ask. It is reported at once, and the panel is
    // removed without sliding since it has no pieces yet.
    if (profiles_.size() == 1) {
        clicked.dispatch(*profiles_.front());
        return remove();
    }
    display_ = groupContainer->add(art("profile"));
    display_->setY(display_->y() + 50);
    attempt(listError, "showWarning", [&] { setupWarning(); });
    build();
}

Story ProfileGroup::build() {
    const auto characters = make<CharacterGroup>();
    attempt(listError, "setupCharacterGroup", [&] { characters->setupGroup(*this, display_); });
    const DummyOptions options = {.type = CharacterType::PORTRAIT, .scale = 0.72, .dynamicParts = true};
    const Character dummy(
        attempt(listError, "createDummy", [&] { return characters->createDummy("dummy", {}, options); }));
    // The dummy is just a model for the portraits. It is kept invisible, and further down deaf to
    // the mouse, so that it does not get in the way of the buttons.
    dummy->get<Display>()->alpha = 0;
    await(dummy.loaded());
    if (isClosing()) co_return;
    dummy.put({notGiven, -30});
    dummy->get<Display>()->disableMouse();

    std::vector<Thing> buttons;
    for (size_t i = 0; i < profiles_.size(); ++i)
        buttons.push_back(attempt(listError, "createProfileButton", [&] { return addProfileButton(i); }));
    // The profile buttons did not exist when `setupWarning` locked the others. They are locked
    // here as well, and the warning's own button is then freed.
    if (warningButton_) {
        lockButtons();
        warningButton_->get<Interaction>()->lock = false;
    }

    // The portraits share one dummy, so each must be finished before the next profile's look goes
    // on. `buttons` has the same order as `profiles_`.
    for (size_t i = 0; i < profiles_.size() && !isClosing(); ++i) await(drawPortrait(dummy, profiles_[i], buttons[i]));
    remove(dummy);
}

// --- The warning

void ProfileGroup::setupWarning() {
    const Ref<Clip> warning = display_->child<Clip>("warning");
    if (!warning) return;
    // The art contains the warning in any case, so it is taken out when nothing is to be deleted.
    if (!deleteProfile_) return warning->removeFromParent();
    warning_ = EntityUtils::createSpatialEntity(this, warning);
    warningButton_ = addButton(warning->child<Clip>("close"), "closeWarning", {this, &ProfileGroup::closeWarning});
    // This locks the warning's own button too. `build` frees it once the profile buttons are
    // there.
    lockButtons();
}

void ProfileGroup::closeWarning() {
    if (isClosing()) return;
    shellApi->track("UserProfileDeleted");
    playEffect(*this, CLICK_SOUND);
    remove(warningButton_);
    remove(warning_);
    lockButtons(false);
}

// --- The portraits

Thing ProfileGroup::addProfileButton(size_t index) {
    const Ref<ProfileData>& profile = profiles_[index];
    // Three profiles give 2 / 5 = 0.4, so a scale of 0.84 and a spacing of 242. Six give 1, so 0.6
    // and 157.
    const double crowding = static_cast<double>(profiles_.size() - 1) / 5; // From 0 for one profile to 1 for six.

    const Ref<Clip> frame = art("profileButton");
    // Index 0 puts the frame behind what is already in the display, the warning included.
    display_->addAt(frame, 0);
    frame->setScale(1 - 0.4 * crowding);
    frame->setPosition({xInRow(index, profiles_.size(), std::trunc(300 - 143 * crowding)), shellApi->viewportHeight});

    const Ref<TextField> name = addLabel(*frame, "");
    name->setAutoSize(AutoSize::None);
    name->setFormat({.font = "CreativeBlock BB", .size = 30, .color = 0xFFFFFF, .align = Align::Center});
    name->setText(profile->avatarFirstName + '\n' + profile->avatarLastName);
    name->setWidth(280);
    name->setHeight(100);
    name->setPosition({-140, 100});

    const Thing button = addButton(frame, "profile" + std::to_string(index), {this, &ProfileGroup::choose, profile},
                                   {.isStatic = false});
    hover(button, static_cast<double>(index));
    slideIn(button, 0);
    return button;
}

// The arguments are taken by value because the coroutine still uses them after its waits.
Story ProfileGroup::drawPortrait(Character dummy, Ref<ProfileData> profile, Thing button) {
    if (!profile->look) profile->look = make<PlayerLook>();
    LookData look =
        attempt(avatarError, "convertLook", [&] { return LookConverter::lookDataFromPlayerLook(*profile->look); });
    // The dummy still wears the previous profile's look, so the aspects this one lacks are filled
    // in before it is applied.
    look.fillWithEmpty();
    await(attempt(avatarError, "applyLook", [&] { return SkinUtils::applyLook(dummy, look); }));

    const std::string eyeState = SkinUtils::getLookAspect(dummy, SkinUtils::EYE_STATE).text();
    // The suffix is added just once: "open" becomes "open_still", and "open_still" stays as it is.
    attempt(portraitError, "setEyes",
            [&] { SkinUtils::setEyeStates(dummy, eyeState.ends_with("_still") ? eyeState : eyeState + "_still"); });
    await(wait(0.1)); // The limbs and the eyes take a few frames to follow.

    const Ref<Container> holder = EntityUtils::getDisplayObject(button)->child<Container>("empty");
    // Without a holder the button simply has no portrait and can still be chosen.
    if (!holder || isClosing()) co_return;
    // A picture and not the dummy itself goes on the button, since the dummy is dressed anew for
    // the next profile.
    const Ref<SharedBitmap> picture = attempt(portraitError, "createBitmap", [&] {
        return BitmapUtils::createBitmap(*EntityUtils::getDisplayObject(dummy), {.scale = 2});
    });
    const Thing portrait = EntityUtils::createSpatialEntity(this, picture, holder);
    portrait->get<Display>()->alpha = 0;
    portrait.move(0.5, {.alpha = 1});
}

void ProfileGroup::choose(Entity& button, const Ref<ProfileData>& profile) {
    // Must come before `acceptAnswer`, which sends the remaining pieces on their way out. The
    // chosen button then stays while the others drop.
    keepInPlace(button);
    if (acceptAnswer()) clicked.dispatch(*profile);
}

} // namespace game::start
