#pragma once
// Owns the connection to the room server: checks that multiplayer is switched on, connects, logs in, and keeps the
// server informed of the avatar's look. The game does not register this manager; developers do (docs/multiplayer.md).
//
//     const auto manager = shellApi->addManager(make<SmartFoxManager>());
//     manager->loggedIn.addOnce(this, &Arcade::join);
//     manager->loginError.add(this, &Arcade::showError);
//     manager->connect();

#include "engine/Manager.h"
#include "game/gameNamespace.h"
#include "platform/base/Loop.h"
#include "platform/net/RoomClient.h"

#include <optional>

namespace game {

class LookData;
class MoxResponse;

// Why connecting or logging in has failed.
struct LoginError {
    std::string name = {};                 // "network", "timeout" or "maint"; empty if the client reported it.
    std::string popupMsg = {};             // The plain text to show the player.
    std::optional<int32_t> errorCode = {}; // The server's code and message, if it refused the login.
    std::string errorMessage = {};
};

class SmartFoxManager : public Manager {
public:
    static inline bool TEST_MODE_ON = false; // Set once the data store reports the feature "smartfox_test" as on.

    const Ref<RoomClient> smartFox = make<RoomClient>();

    Signal<> connected, loggedIn;
    Signal<const LoginError&> loginError;
    Signal<> disconnected; // The connection was lost, or isInRoom() has found none.
    Signal<Room&> joinedRoom, roomVarsUpdated;
    Signal<RoomUser&> userEnterRoom, userExitRoom, userVarsUpdated;
    Signal<const ExtensionResponse&> extensionResponse; // Those that the manager does not consume itself.
    Signal<const std::string&> adminMessage;
    Signal<> charUpdated; // The server has applied updateCharData().

    void construct() override;
    void destroy() override;

    void connect(); // Ends in `loggedIn` or `loginError`. Does nothing while connecting or connected.
    void disconnect();
    void joinScene(const char* type); // Asks to join the current scene's room, with a join type of protocol.h.
    void leaveRoom();
    [[nodiscard]] bool isLoggedIn() const; // Whether the client is connected and in the configured zone.
    // Whether the client is logged in and not joining a room. Dispatches `disconnected` if it is not logged in.
    bool isInRoom();

    void updateCharData(const LookData* look = nullptr); // Sends the name and a look, by default the saved one.
    void updateLocation();
    void idleMe(bool on = true); // Starts or stops telling the server that the idle client is still there.

    // The server's answers to these are written to the developer console.
    void getAnts(int count = 1); // Asks the server to turn that many clients into load-test bots.
    void clearAnts();
    void viewPort(bool on = true); // Switches the bots' observer view.
    void stats(bool on = false);   // Asks for statistics every two seconds, or stops that and asks once.

private:
    void watchNetwork();
    void onNetworkStatus(bool available);
    void onTestStatus(const MoxResponse& response);
    void onLiveStatus(const MoxResponse& response, int attempt);
    void openConnection();
    void onConnection(bool succeeded);
    void onLogin();
    void onLoginRefused(int32_t code, const std::string& message);
    void startTimeout();
    void onTimeout();
    void fail(const LoginError& error);
    void onConnectionLost();
    void reset();

    void forwardEvents();
    void onExtensionResponse(const ExtensionResponse& response);
    void onLookSaved(const LookData& look);
    void onDeactivated();
    void trackError(const std::string& choice) const;

    bool started_ = false; // From connect() until the attempt fails or the connection is lost.
    int attempt_ = 0;      // Tells the data store's answer to this attempt from a late one to an earlier attempt.
    Ref<platform::Timer> timeout_, idleTimer_, statsTimer_;
    bool networkAvailable_ = false, networkMonitored_ = false;
};

} // namespace game
