/*
 * Runs a login as a chain of callbacks: connect() asks the data store for the feature's status,
 * the answer opens the connection, the open connection sends the login, and its acceptance
 * dispatches `loggedIn`. Refusals and timeouts end in fail(), which clears the state before it
 * tells the listeners. The steps share `started_`, which blocks a second attempt, and `attempt_`,
 * which marks late answers; reset() changes both. Requests go out through the same client, and its
 * events are either passed on as the manager's own signals or consumed here.
 */
#include "game/multiplayer/SmartFoxManager.h"

#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/device/NetworkMonitor.h"
#include "engine/managers/ScreenManager.h"
#include "engine/util/DataUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/data/CommunicationData.h"
#include "game/data/character/LookConverter.h"
#include "game/data/profile/ProfileData.h"
#include "game/managers/ProfileManager.h"
#include "game/multiplayer/protocol.h"
#include "game/proxy/Deployment.h"
#include "game/proxy/IDataStore.h"
#include "platform/base/trace.h"
#include "platform/text/utf8.h"

#include <algorithm>
#include <fmt/core.h>

namespace game {

namespace {

constexpr double connectTimeout = 6, idlePeriod = 10, statsPeriod = 2; // In seconds.
constexpr char couldNotConnect[] = "Could not connect to the server!";

void stopTimer(Ref<platform::Timer>& timer) {
    if (timer) timer->cancel();
    timer = nullptr;
}

bool featureIsOn(const MoxResponse& response) { return response.data()["feature_status"] == Value("on"); }

// Empty if none is configured.
std::string multiplayerHost(const IDataStore& store) {
    // On a touch device the host comes from the store's communication data, and is empty while
    // there is none. Elsewhere the address that the application was loaded from decides.
    if (PlatformUtils::onTouchDevice()) return store.commData() ? store.commData()->sfsHost : "";
    const MultiplayerHosts& hosts = Deployment::current().multiplayer;
    // A site matches wherever it occurs in the address. If no live site matches, the development
    // host is used.
    const auto loadedFrom = [](const std::string& site) { return AppConfig::applicationUrl.find(site) != site.npos; };
    return std::ranges::any_of(hosts.liveSites, loadedFrom) ? hosts.liveHost : hosts.developmentHost;
}

// Codes 5 and 7 report a full server. Codes 1, 8 and 10, and any other code that comes without a
// message, give the general text. The rest show the server's own words.
std::string refusalText(int32_t code, const std::string& serverMessage) {
    constexpr size_t maxLetters = 200;
    if (code == 5 || code == 7) return "The server is full! Please try again later.";
    if (code == 1 || code == 8 || code == 10 || serverMessage.empty()) return couldNotConnect;
    // The cut counts decoded letters, not bytes, so a character of several bytes is not split at
    // the limit.
    return encodeUtf8(decodeUtf8(serverMessage).substr(0, maxLetters));
}

} // namespace

void SmartFoxManager::construct() {
    smartFox->connection.add(this, &SmartFoxManager::onConnection);
    smartFox->connectionLost.add(this, &SmartFoxManager::onConnectionLost);
    smartFox->login.add(this, &SmartFoxManager::onLogin);
    smartFox->loginError.add(this, &SmartFoxManager::onLoginRefused);
    forwardEvents();
    watchNetwork();
    // This status is asked for at once, and if the feature is on, onTestStatus() connects without
    // waiting for a caller.
    if (const Ref<IDataStore> store = shellApi->siteProxy())
        store->retrieve(DataStoreRequest::featureStatusRequest("smartfox_test"),
                        {this, &SmartFoxManager::onTestStatus});
}

void SmartFoxManager::destroy() {
    reset();
    end(); // This removes every listener that the manager has added.
    if (!smartFox->isConnected()) smartFox->disconnect();
    Manager::destroy();
}

// The client dispatches these only while it is logged in.
void SmartFoxManager::forwardEvents() {
    smartFox->roomJoined.add(this, [this](Room& room) { joinedRoom.dispatch(room); });
    smartFox->roomVariablesUpdated.add(this, [this](Room& room) { roomVarsUpdated.dispatch(room); });
    smartFox->userEnterRoom.add(this, [this](RoomUser& user) { userEnterRoom.dispatch(user); });
    smartFox->userExitRoom.add(this, [this](RoomUser& user) { userExitRoom.dispatch(user); });
    smartFox->userVariablesUpdated.add(this, [this](RoomUser& user) { userVarsUpdated.dispatch(user); });
    smartFox->adminMessage.add(this, [this](const std::string& text) { adminMessage.dispatch(text); });
    smartFox->extensionResponse.add(this, &SmartFoxManager::onExtensionResponse);
}

void SmartFoxManager::watchNetwork() {
    // Without a monitor this is only a snapshot, which no event will update. That is why connect()
    // calls this method again as long as `networkMonitored_` is false.
    networkAvailable_ = shellApi->networkAvailable();
    networkMonitored_ = shellApi->networkMonitor;
    if (networkMonitored_) shellApi->networkMonitor->statusUpdate.add(this, &SmartFoxManager::onNetworkStatus);
}

void SmartFoxManager::onNetworkStatus(bool available) { networkAvailable_ = available; }

void SmartFoxManager::onTestStatus(const MoxResponse& response) {
    if (!featureIsOn(response)) return;
    // Must be set before the login completes, because onLogin() reads it to decide whether to
    // start the idle messages. It is static, so it also holds for managers made later.
    TEST_MODE_ON = true;
    connect();
}

// --- connecting

void SmartFoxManager::connect() {
    if (started_) return;
    if (!networkMonitored_) watchNetwork();
    // Fails before `started_` is set, so the player can simply try again once the network is back.
    if (!networkAvailable_) return fail({"network", "Network is not available! Please connect to the internet."});
    started_ = true;
    // Runs before the request, so that the attempt still ends if there is no store or the store
    // never answers.
    startTimeout();
    if (const Ref<IDataStore> store = shellApi->siteProxy())
        store->retrieve(DataStoreRequest::featureStatusRequest("smartfox"),
                        {this, &SmartFoxManager::onLiveStatus, attempt_});
}

// An answer without a status leaves the attempt to time out.
void SmartFoxManager::onLiveStatus(const MoxResponse& response, int attempt) {
    // If attempt 3 has timed out, reset() has made `attempt_` 4, and a late answer that carries 3
    // stops here. Otherwise it could open a connection for an attempt that is already over.
    if (attempt != attempt_) return;
    if (!response.hasData()) trackError("feature status NA");
    else if (featureIsOn(response)) openConnection();
    else if (response.data().has("feature_status"))
        fail({"maint", "Server is down for maintenence, please try again later."});
}

void SmartFoxManager::openConnection() {
    const std::string host = multiplayerHost(*shellApi->siteProxy());
    // Reports no error itself; the timer started in connect() is still running and ends the
    // attempt.
    if (host.empty()) return trace("SmartFoxManager :: no multiplayer host is configured");
    const uint16_t port = Deployment::current().multiplayer.port.value_or(protocol::PORT);
    trace("SmartFoxManager :: connecting to {}:{}, zone {}", host, port, AppConfig::multiplayerZone);
    smartFox->connect(host, port);
}

void SmartFoxManager::onConnection(bool succeeded) {
    if (!succeeded) {
        trackError("login error: unknown");
        return fail({.popupMsg = couldNotConnect});
    }
    startTimeout(); // A server may accept the connection and then say nothing.
    shellApi->screenManager()->stage()->deactivated.add(this, &SmartFoxManager::onDeactivated);
    const Ref<ProfileData> profile = shellApi->currentProfile();
    const std::string& version = AppConfig::appVersionString;
    // Without a profile the user name is empty. The second argument, also empty, is followed by
    // the zone and the version.
    smartFox->logIn(profile ? profile->guid : "", "", AppConfig::multiplayerZone,
                    KeyedObject().putText(protocol::KEY_SFS_CLIENT_VERSION, version.empty() ? "DEV" : version));
    // Says only that the connection is open and the login has been sent; `loggedIn` follows if the
    // server accepts it.
    connected.dispatch();
}

void SmartFoxManager::onLogin() {
    stopTimer(timeout_);
    trace("SmartFoxManager :: logged into {}", printable(smartFox->currentZone()));
    if (TEST_MODE_ON) idleMe();
    // From here on a newly saved look is sent as well. The call at the end of this method sends
    // the current one, so the server need not wait for the next save.
    shellApi->profileManager()->onLookSaved.add(this, &SmartFoxManager::onLookSaved);
    loggedIn.dispatchInTurns();
    updateCharData();
}

void SmartFoxManager::onLoginRefused(int32_t code, const std::string& message) {
    trackError(fmt::format("login error: code-{}", code));
    // The popup text may replace the server's words, so the code and the message travel along
    // unchanged for listeners that need them.
    fail({.popupMsg = refusalText(code, message), .errorCode = code, .errorMessage = message});
}

// Replaces a running timer instead of adding one. Each phase gets its own six seconds: one period
// for the status and the connection, another for the login, so an attempt can last almost twelve.
void SmartFoxManager::startTimeout() {
    stopTimer(timeout_);
    timeout_ = after(connectTimeout, {this, &SmartFoxManager::onTimeout});
}

void SmartFoxManager::onTimeout() {
    trackError("login error: timed out");
    fail({"timeout", "Your connection timed out, please try again later."});
}

// Closes what the attempt has opened, so that the next connect() starts afresh.
void SmartFoxManager::fail(const LoginError& error) {
    // Comes before the disconnect, so that onConnectionLost() finds `started_` false and stays
    // silent. Otherwise listeners could get `disconnected` as well as `loginError`.
    reset();
    smartFox->disconnect();
    // Comes last, when the state is already clear, so a listener may call connect() right away.
    loginError.dispatch(error);
}

void SmartFoxManager::disconnect() {
    // With a live connection the reset is left to onConnectionLost(), which dispatches
    // `disconnected` only if `started_` is still true. Without one, `started_` is cleared here, or
    // it would block the next connect().
    if (!smartFox->isConnected()) reset();
    smartFox->disconnect();
}

void SmartFoxManager::onDeactivated() {
    // The listener outlives the connection that added it. Without the second check it could make
    // disconnect() silently reset a later attempt that is still waiting for its status.
    if (PlatformUtils::onTouchDevice() && smartFox->isConnected()) disconnect();
}

void SmartFoxManager::onConnectionLost() {
    if (!started_) return; // fail() has closed it.
    reset();
    disconnected.dispatch();
}

void SmartFoxManager::reset() {
    started_ = false;
    // Makes an outstanding status answer stale. The idle and statistics timers also stop below, so
    // they must be started again after a new login; in test mode onLogin() does that for the idle
    // timer.
    ++attempt_;
    for (Ref<platform::Timer>* timer : {&timeout_, &idleTimer_, &statsTimer_}) stopTimer(*timer);
}

// --- requests

bool SmartFoxManager::isLoggedIn() const {
    return smartFox->mySelf() && smartFox->currentZone() == AppConfig::multiplayerZone;
}

bool SmartFoxManager::isInRoom() {
    if (isLoggedIn()) return !smartFox->isJoining();
    // Happens on every call that finds no login, so a caller that polls this method causes
    // repeated signals.
    disconnected.dispatch();
    return false;
}

void SmartFoxManager::joinScene(const char* type) {
    using namespace protocol;
    // The island and scene are read at the moment of the call, so `shellApi` must already hold the
    // scene to be joined.
    smartFox->send(CMD_JOIN_SCENE, KeyedObject()
                                       .putText(KEY_JOIN_TYPE, type)
                                       .putText(KEY_JOIN_ISLAND, shellApi->island)
                                       .putText(KEY_JOIN_SCENE, shellApi->sceneName));
}

void SmartFoxManager::leaveRoom() { smartFox->leaveRoom(); }

// Passes on the look it was given, so it does not matter whether the profile holds it yet.
void SmartFoxManager::onLookSaved(const LookData& look) { updateCharData(&look); }

void SmartFoxManager::updateCharData(const LookData* look) {
    using namespace LookConverter;
    // A look may be saved after the connection has gone, since the listener added in onLogin() is
    // not removed with it.
    if (!isLoggedIn()) return;
    const Ref<ProfileData> profile = shellApi->currentProfile();
    // The profile is needed even when a look is passed in, because the name comes from it.
    if (!profile || (!look && !profile->look)) return trace("SmartFoxManager :: there is no look to send");
    KeyedObject character;
    const std::string lookString = getLookStringFromLookData(look ? *look : lookDataFromPlayerLook(*profile->look));
    // A look string that is not valid is left out, and so is a name with only one of its two
    // parts. The command is sent even if both are missing.
    if (DataUtils::validString(lookString)) character.putText(protocol::USER_CHAR_LOOK, lookString);
    if (!profile->avatarFirstName.empty() && !profile->avatarLastName.empty())
        character.putText(protocol::USER_CHAR_NAME, profile->avatarName());
    smartFox->send(protocol::CMD_UPDATE_CHAR, character);
}

void SmartFoxManager::updateLocation() {
    using namespace protocol;
    smartFox->send(CMD_UPDATE_LOC,
                   KeyedObject().putText(KEY_SCENE, shellApi->sceneName).putText(KEY_ISLAND, shellApi->island));
}

void SmartFoxManager::idleMe(bool on) {
    if (!on) stopTimer(idleTimer_);
    else if (!idleTimer_ && smartFox->isConnected())
        idleTimer_ = every(idlePeriod, {this, [this] { smartFox->send(protocol::CMD_PLAYERIDLE); }});
}

void SmartFoxManager::getAnts(int count) {
    smartFox->send(protocol::CMD_GET_ANTS, KeyedObject().putInt(protocol::KEY_ANT_NUM, count));
}

void SmartFoxManager::clearAnts() { smartFox->send(protocol::CMD_CLR_ANTS); }

void SmartFoxManager::viewPort(bool on) {
    smartFox->send(protocol::CMD_VIEW_PORT, KeyedObject().putBool(protocol::KEY_VIEW_PORT_ON, on));
}

void SmartFoxManager::stats(bool on) {
    const auto request = [this] { smartFox->send(protocol::CMD_GET_STATS); };
    // Stops the old timer in both cases, so that calling stats(true) twice does not leave two
    // timers asking.
    stopTimer(statsTimer_);
    if (on) statsTimer_ = every(statsPeriod, {this, request});
    else request();
}

// --- responses

void SmartFoxManager::onExtensionResponse(const ExtensionResponse& response) {
    using namespace protocol;
    // A missing integer reads as 0, so an incomplete response is still logged.
    const auto number = [&](Code key) { return response.params.getInt(key).value_or(0); };
    if (response.command == CMD_UPDATE_CHAR) {
        charUpdated.dispatch();
    } else if (response.command == CMD_GET_STATS) {
        shellApi->log(fmt::format("{} total players.", number(KEY_TOTAL_PLAYERS)));
        shellApi->log(fmt::format("{} total rooms.", number(KEY_TOTAL_ROOMS)), nullptr, false);
        shellApi->log(fmt::format("{} total room migrations", number(KEY_MIGRATIONS)), nullptr, false);
        shellApi->log(fmt::format("{} room migrations per second.", number(KEY_MIGRATIONS_PER_SECOND)), nullptr, false);
    } else if (response.command == CMD_ANT_RESPONSE) {
        const std::optional<std::string> type = response.params.getText(KEY_ANT_RESPONSE_TYPE);
        // Compares the text, not the pointers. A response without a type equals neither constant
        // and logs nothing.
        if (type == ANTS_ACTIVATED)
            shellApi->log(fmt::format("SFSAntFarm :: {} ants activated out of {} users.  Total Ants: {}",
                                      number(KEY_ANT_NUM), number(KEY_USER_NUM), number(KEY_ANT_TOTAL)));
        if (type == ANTS_DEACTIVATED)
            shellApi->log(fmt::format("SFSAntFarm :: {} ants cleared.", number(KEY_USER_NUM)));
    } else {
        // Commands not handled above, such as those that activate a bot, are left to the
        // listeners.
        extensionResponse.dispatch(response);
    }
}

void SmartFoxManager::trackError(const std::string& choice) const { shellApi->track("SFSError", {.choice = choice}); }

} // namespace game
