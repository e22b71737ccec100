/*
 * Shows a name and password form, with a way to try the game without an account. Submitting, by
 * button or by Enter, checks for blank fields and then either plays as the configured test account
 * or runs `signIn`, which waits for the server. Both of these end by loading a scene, while trying
 * the game closes the panel and dispatches `clicked`. The submit button's disabled state marks a
 * sign-in under way, and `status_` carries the messages.
 */
#include "game/scenes/start/startScreen/groups/LoginGroup.h"

#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/systems/AudioSystem.h"
#include "game/components/ui/Button.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/ServerProgress.h"
#include "game/managers/SignIn.h"
#include "game/proxy/Deployment.h"
#include "game/proxy/ServerProxy.h"
#include "game/scenes/map/map/Map.h"
#include "game/scenes/start/startScreen/groups/panelParts.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"
#include "platform/display/Key.h"
#include "platform/display/Stage.h"
#include "platform/display/TextField.h"
#include "platform/input/device.h"

namespace game::start {

LoginGroup::LoginGroup(Container* container) : SlidingPanel(container, "loginGroup", {"login"}) { slideInTime = 1.25; }

// --- Set-up

void LoginGroup::loaded() {
    const Ref<Clip> content = groupContainer->add(art("login"));
    const Ref<Clip> box = content->child<Clip>("login"), tryArea = content->child<Clip>("tryArea");
    // Measured before the status text and the input fields go in, as they could make the box
    // taller. A box 300 high comes to rest at y -150.
    const double boxHeight = box->height();

    addStatus(*box);
    userName_ = addInput(*box, "username");
    userName_->setKeyboard({.returnKey = KeyboardHints::Next, .corrects = false, .capitalizes = false});
    password_ = addInput(*box, "password");
    password_->setKeyboard({.returnKey = KeyboardHints::Done, .corrects = false, .capitalizes = false});
    password_->setPassword(true);
    password_->setMaxLength(64);
    box->input(InputKind::KeyDown).add(this, &LoginGroup::keyPressed);
    if (Stage* stage = box->stage()) stage->setFocus(userName_);

    submitButton_ = addButton(box->child<Clip>("submit"), "submit", {this, &LoginGroup::submitClicked}, {});
    tryButton_ = addButton(tryArea->child<Clip>("tryBtn"), "tryBtn", {this, &LoginGroup::tryNowClicked}, {});
    infoButton_ =
        addButton(tryArea->child<Clip>("moreInfoBtn"), "moreInfoBtn", {this, &LoginGroup::moreInfoClicked}, {});

    // Must be below the screen before `slideIn`, which takes the current y as the place to return
    // to.
    content->setPosition({0, shellApi->viewportHeight});
    slideIn(EntityUtils::createSpatialEntity(this, content), -boxHeight / 2);
    // This is just a notice: the form stays usable, and the next submit replaces the text.
    if (!shellApi->networkAvailable()) status_->setText("Network connectivity issues");
    SlidingPanel::loaded();
}

void LoginGroup::destroy() {
    // Lets go of the button handles before the base class tears the group down.
    submitButton_ = tryButton_ = infoButton_ = {};
    SlidingPanel::destroy();
}

Ref<TextField> LoginGroup::addInput(Container& box, const std::string& frameName) {
    const Ref<Clip> frame = box.child<Clip>(frameName);
    const auto input = make<TextField>();
    input->setFormat({.font = "Arial", .size = 24});
    input->setEditable(true);
    input->setWidth(frame->width());
    input->setHeight(frame->height());
    // The field is a child of its frame and takes over its size. The members that refer to it are
    // weak, so the frame is what keeps it alive.
    return frame->add(input);
}

void LoginGroup::addStatus(Container& box) {
    const Ref<Clip> frame = box.child<Clip>("password");
    const double width = box.width();
    const Ref<TextField> status = box.add(make<TextField>());
    status->setFormat(
        {.font = "CreativeBlock BB", .size = 16, .color = 0xCC0000, .bold = true, .align = Align::Center});
    status->setWordWrap(true);
    status->setSelectable(false);
    status->setPointerEnabled(false);
    status->setWidth(width);
    // Centred on the box's origin, 10 units under the password frame: a width of 400 puts the left
    // edge at -200.
    status->setPosition({-width / 2, frame->position().y + frame->height() + 10});
    status_ = status;
}

// --- Input

void LoginGroup::keyPressed(const InputEvent& event) {
    Stage* const stage = userName_->stage();
    // Both answers are taken before the focus moves. If it were read again after the next line, a
    // Tab in the name field would go to the password and straight back.
    const bool inName = stage->focus() == userName_.get(), inPassword = stage->focus() == password_.get();
    if (inName && (event.key == Key::Tab || event.key == Key::Enter)) stage->setFocus(password_);
    if (inPassword && event.key == Key::Tab) stage->setFocus(userName_);
    if (inPassword && event.key == Key::Enter) submitClicked();
}

void LoginGroup::submitClicked() {
    // Enter in the password field comes here without passing through the button, so the disabled
    // state has to be checked by hand to prevent a second sign-in.
    if (isClosing() || submitButton_->get<Button>()->isDisabled()) return;
    if (userName_->text().empty()) return status_->setText("User Name is blank!");
    if (password_->text().empty()) return status_->setText("Password is blank!");
    status_->setText("loading...");

    const Deployment& settings = Deployment::current();
    if (settings.hasTestAccount() && userName_->text() == settings.testAccountUserName &&
        password_->text() == settings.testAccountPassword)
        playAsTestAccount();
    else if (ServerProgress::enabled(*shellApi)) signIn();
}

void LoginGroup::tryNowClicked() {
    // Closes the panel first. The fields are then made read-only, so that nothing can be typed
    // while the form slides away.
    if (!acceptAnswer()) return;
    userName_->setEditable(false);
    password_->setEditable(false);
    clicked.dispatch();
}

void LoginGroup::moreInfoClicked() {
    playEffect(*this, CLICK_SOUND);
    // The address is built from the server proxy's scheme and host, so with another kind of site
    // proxy the button just clicks.
    if (const auto* server = dynamic_cast<ServerProxy*>(shellApi->siteProxy().get()))
        openInBrowser(server->scheme + "://" + server->host + "/#/");
}

// --- Signing in

void LoginGroup::playAsTestAccount() {
    submitButton_->get<Button>()->setDisabled(true);
    app::AppConfig::storeToExternal = false;
    const Ref<ProfileManager> profiles = shellApi->profileManager();
    // Reuses the profile stored under this name, or creates one. Either way this comes before the
    // next line, which writes to the active profile.
    if (profiles->checkForProfile(userName_->text())) profiles->setActiveLogin(userName_->text());
    else profiles->create(userName_->text(), true);
    profiles->active()->gender = "male";
    shellApi->setPreferredLanguage("en");
    shellApi->loadScene(&classOf<map::Map>);
}

Story LoginGroup::signIn() {
    submitButton_->get<Button>()->setDisabled(true);
    // Copied before the wait, because the field stays editable and its text may have changed by
    // the time the reply arrives.
    const std::string name = userName_->text();
    const auto identity =
        ServerProgress::fetch(*shellApi, DataStoreRequest::credentialsRequest(name, password_->text()));
    await(identity->arrived);
    // "Try now" still works during the request. If it has closed the panel, the reply is dropped
    // before any account is activated.
    if (isClosing()) co_return; // The player has not waited.

    const auto account = make<SignIn>(shellApi);
    // A refused login leaves the panel open and enables the submit button again, so the player can
    // correct the fields and retry.
    if (!account->activate(identity->response, name)) {
        trace("ERROR :: LOGIN FAILURE {} {}", identity->response.toString(), identity->response.status);
        status_->setText("Error, please try again");
        submitButton_->get<Button>()->setDisabled(false);
        co_return;
    }
    // From here the account is active and a scene change will follow, so the other two buttons are
    // shut off while the progress is restored.
    for (const Thing& button : {tryButton_, infoButton_}) button->get<Button>()->setDisabled(true);
    lockButtons();
    await(account->restore());
    loadLastScene();
}

void LoginGroup::loadLastScene() {
    const Ref<ProfileData> player = shellApi->currentProfile();
    if (const auto audio = getSystem<AudioSystem>()) {
        audio->setVolume(player->musicVolume, "music");
        audio->setVolume(player->effectsVolume, "effects");
    }
    // Returns the player to the saved scene, position and direction. A scene that gives no valid
    // target, or a mobile build, falls through to the map, which is also written into the profile
    // as its scene.
    if (const SceneTarget last(player->scene); last && !app::AppConfig::mobile)
        return shellApi->loadScene(last, {.x = player->lastX, .y = player->lastY, .direction = player->lastDirection});
    player->scene = "game.scenes.map.map.Map";
    shellApi->loadScene(player->scene);
}

} // namespace game::start
