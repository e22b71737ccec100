#pragma once
// The multiplayer client: one TCP connection to a room server (docs/multiplayer.md).
//
//     client->connection.add(this, &Lobby::connected);      // which calls client->logIn(…)
//     client->extensionResponse.add(this, &Lobby::received);
//     client->connect("rooms.example.org", 9933);
//     …
//     client->send("A", action, client->lastJoinedRoom());
//
// No call blocks. The client reads a bounded amount of input in each frame and dispatches its signals from there, each
// listener in its own turn, after it has updated its users and its room. Requests without a connection are dropped.

#include "platform/base/Signal.h"
#include "platform/net/Room.h"

#include <memory>

namespace platform {

class MessageStream;

// A command from the server's game logic.
struct ExtensionResponse {
    std::string command;
    KeyedObject params;
};

class RoomClient : public Object {
public:
    RoomClient();
    ~RoomClient() override;

    Signal<bool> connection; // Answers connect() with whether it succeeded.
    Signal<> connectionLost; // An established connection has ended, from either side.
    Signal<> login;
    Signal<int32_t, const std::string&> loginError; // Carries the server's error code and message.
    Signal<Room&> roomJoined;
    Signal<RoomUser&> userEnterRoom;
    Signal<RoomUser&> userExitRoom; // Carries the own user when the client has left the room, also for another one.
    Signal<const ExtensionResponse&> extensionResponse;
    Signal<Room&> roomVariablesUpdated;
    Signal<RoomUser&> userVariablesUpdated;
    Signal<const std::string&> adminMessage;

    void connect(const std::string& host, uint16_t port); // Ends any earlier connection or attempt first.
    void disconnect(); // Closes the connection and dispatches `connectionLost`, or silently gives up an attempt.
    void logIn(const std::string& userName, const std::string& password, const std::string& zone,
               const KeyedObject& parameters = {});
    void leaveRoom(); // Asks to leave the last joined room.
    // Sends an extension request to a room, or without one to the zone.
    void send(std::string_view command, const KeyedObject& params = {}, const Room* room = nullptr);

    [[nodiscard]] bool isConnected() const { return connected_; }
    [[nodiscard]] bool isJoining() const { return nextRoom_; } // Whether the server is moving the client into a room.
    [[nodiscard]] const std::string& currentZone() const { return zone_; } // Empty unless logged in.
    [[nodiscard]] Ref<RoomUser> mySelf() const { return me_; }             // Null unless logged in.
    [[nodiscard]] Ref<Room> lastJoinedRoom() const { return room_; }       // Null outside a room.

    // These find the own user or a user of the room, and otherwise give null.
    [[nodiscard]] Ref<RoomUser> userById(int32_t id) const;
    [[nodiscard]] Ref<RoomUser> userByName(std::string_view name) const;

    [[nodiscard]] static bool anyOpen(); // Whether any client is connected or connecting.

private:
    void poll();
    void close();
    void write(const KeyedObject& message);
    void handle(KeyedObject& message);
    void complain(std::string_view fault);

    // Each takes one kind of message, and returns false if it is malformed or out of place.
    bool onLogin(KeyedObject& message);
    bool onLoginError(KeyedObject& message);
    bool onJoining(KeyedObject& message);
    bool onJoined(KeyedObject& message);
    bool onUserEntered(KeyedObject& message);
    bool onUserLeft(KeyedObject& message);
    bool onResponse(KeyedObject& message);
    bool onRoomVariables(KeyedObject& message);
    bool onUserVariables(KeyedObject& message);
    bool onAdminMessage(KeyedObject& message);

    std::unique_ptr<MessageStream> stream_;
    bool connected_ = false;
    int complaints_ = 0;
    std::string zone_;
    Ref<RoomUser> me_;
    Ref<Room> room_;
    Ref<Room> nextRoom_; // The room being joined, while its users arrive.
};

} // namespace platform
