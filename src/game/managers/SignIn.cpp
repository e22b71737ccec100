/*
 * Turns an identity response into the active profile, then brings the account's look, location and
 * preferences from the server into it. Activation has to come first, as restoring works on
 * whichever profile is current and takes its login and avatar name from there. The retrievals run
 * one after another, and each response must show a characteristic member before the profile takes
 * it over. Saving and the joining of island progress follow once all three have ended.
 */
#include "game/managers/SignIn.h"

#include "engine/ShellApi.h"
#include "engine/util/DataUtils.h"
#include "game/managers/LanguageManager.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/ServerProgress.h"
#include "platform/base/trace.h"

namespace game {

namespace {
// The kind must match exactly: a skinColor that arrives as text does not count as a number, and
// the device's look stays as it is.
bool bringsMember(const MoxResponse& response, std::string_view name, Value::Kind kind) {
    const Value& member = response.data()[name];
    return response.succeeded() && member.kind() == kind && !DataUtils::isNull(member);
}
} // namespace

SignIn::SignIn(ShellApi* shellApi) : shellApi_(shellApi) {}

bool SignIn::activate(const MoxResponse& identity, const std::string& typedName) {
    if (!bringsMember(identity, "username", Value::Kind::Text)) return false;
    const std::string login = identity.data()["username"].text();
    const Ref<ProfileManager> profiles = shellApi_->profileManager();
    // An existing profile under the account's own spelling takes precedence, so the typed one is
    // then left alone. The check is repeated below because updateLogin() may have supplied the
    // profile in between.
    if (!typedName.empty() && !profiles->checkForProfile(login)) profiles->updateLogin(typedName, login);
    if (profiles->checkForProfile(login)) profiles->setActiveLogin(login);
    else profiles->create(login, true);

    profiles->active()->extractUserInfo(identity.data());
    profiles->active()->isGuest = false;
    if (const Ref<LanguageManager> texts = shellApi_->languageManager()) texts->followPlayer();
    return true;
}

Story SignIn::restore() {
    // Holding the profile and copying its login keeps all three retrievals on one account, even if
    // another profile becomes current during an await.
    const Ref<ProfileData> player = shellApi_->currentProfile();
    const std::string login = player->login, name = player->avatarName();

    const auto look = ServerProgress::fetch(*shellApi_, DataStoreRequest::playerLookRetrievalRequest(login, name));
    await(look->arrived);
    // The device's look holds if the server's has not changed since: it may not have arrived there.
    const Ref<PlayerLook> worn = player->look;
    // Must be decided before the response is extracted, which changes the values compared here.
    // With version "a1" on both sides the device's look holds; if the server has "b2", its look
    // wins.
    const bool holds = worn && !player->lookVersionID.empty() && look->response.data()["etag"] == player->lookVersionID;
    if (bringsMember(look->response, "skinColor", Value::Kind::Number))
        player->extractPlayerLook(look->response.data());
    if (bringsMember(look->response, "etag", Value::Kind::Text))
        player->lookVersionID = look->response.data()["etag"].text();
    else if (look->response.status == GatewayConstants::HTTP_NOT_FOUND)
        player->lookVersionID.clear(); // The version of a look that the server has lost would fail every store.

    // Comparing the texts avoids a store when both looks are the same. The store follows the
    // update of lookVersionID, because a store depends on that version.
    if (holds && worn->toJSONString() != player->look->toJSONString()) {
        player->look = worn;
        ServerProgress::store(*shellApi_, DataStoreRequest::avatarLookStorageRequest(worn->toJSONString()));
    }

    const auto place = ServerProgress::fetch(*shellApi_, DataStoreRequest::playerInfoRetrievalRequest(login, name));
    await(place->arrived);
    if (bringsMember(place->response, "scene_name", Value::Kind::Text))
        player->extractPlayerInfo(place->response.data());

    const auto prefs = ServerProgress::fetch(*shellApi_, DataStoreRequest::playerPrefsRetrievalRequest(login, name));
    await(prefs->arrived);
    if (bringsMember(prefs->response, "musicVolume", Value::Kind::Number))
        player->extractPlayerPrefs(prefs->response.data());
    else trace("prefs data was not sent");
    shellApi_->profileManager()->save();
    ServerProgress::joinUnsentIslands(*shellApi_);
}

} // namespace game
