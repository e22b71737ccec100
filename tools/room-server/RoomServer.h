#pragma once
// A small room server for tests and development (docs/multiplayer.md). It works in the event loop's frames and on its
// Clock, so it can share a process with its clients.
//
//     const auto server = make<rooms::RoomServer>(rooms::ServerOptions{.port = 0});
//     client->connect("127.0.0.1", server->port());

#include "app/AppConfig.h"
#include "game/multiplayer/protocol.h"
#include "platform/base/Signal.h"
#include "room-server/SceneRoom.h"

#include <list>

namespace rooms {

struct ServerOptions {
    std::string address = "127.0.0.1";
    uint16_t port = game::protocol::PORT; // 0 takes any free one.
    std::string zone = app::AppConfig::multiplayerZone;
    size_t maxUsers = 200; // A state of this many players fits into one message.
    int32_t period = 100;  // The milliseconds between a room's states.
};

// An extension request, as the server received it.
struct Request {
    std::string user, command;
    KeyedObject params;
    bool toRoom = false;
};

class RoomServer : public Object {
public:
    enum LoginFault { UnknownZone = 2, BadName = 3, NameTaken = 6, Full = 7 }; // The error codes.

    explicit RoomServer(ServerOptions options); // Throws if it can't listen.

    Signal<const std::string&> logged; // Carries a line for each login, join and departure.
    Signal<const Request&> requested;  // Dispatched before the request is served.
    bool sendsStates = true;           // Tests that make up their own states switch this off.

    [[nodiscard]] uint16_t port() const { return listener_.port(); }
    [[nodiscard]] std::vector<std::string> userNames();

    // These address the user of that name, or everybody if the name is empty.
    void respond(std::string_view user, std::string_view command, const KeyedObject& params = {});
    void sendAdminMessage(std::string_view user, std::string_view text);
    void kick(std::string_view user);

    // These command the load-test bots, and return the answer that a client who asks for the same would get.
    KeyedObject activateAnts(int32_t count, const Session* asker = nullptr); // The asker is the last to be chosen.
    KeyedObject clearAnts();
    void setAntViewport(bool on);

private:
    void update();
    void accept();
    void read(Session& session);
    [[nodiscard]] bool isOver(const Session& session) const;
    void logIn(Session& session, const KeyedObject& message);
    void serveZone(Session& session, const Request& request);
    void serveRoom(Session& session, const Request& request);
    void updateCharacter(Session& session, const KeyedObject& params);
    void joinScene(Session& session, const KeyedObject& params);
    void leaveRoom(Session& session);
    [[nodiscard]] KeyedObject statistics();
    [[nodiscard]] std::vector<Session*> users(std::string_view name = {});

    const ServerOptions options_;
    MessageStream::Listener listener_;
    std::list<Session> sessions_;
    std::list<SceneRoom> rooms_;
    int32_t lastId_ = 0;

    // A migration is a move from one room to another. They are counted in all, and in each second of the Clock.
    int32_t migrations_ = 0, migrationsBeforeThisSecond_ = 0, migrationsInLastSecond_ = 0;
    int64_t second_ = 0;
};

} // namespace rooms
