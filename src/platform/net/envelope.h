#pragma once
// The messages between the multiplayer client and the room server (docs/multiplayer.md). Each is a keyed object whose
// KIND says which other keys it has.

#include "platform/net/KeyedObject.h"

namespace platform::envelope {

constexpr char KIND[] = "kind";
constexpr char ID[] = "id", NAME[] = "name", PASSWORD[] = "password", ZONE[] = "zone", ROOM[] = "room",
               VARIABLES[] = "variables", COMMAND[] = "command", PARAMS[] = "params", CODE[] = "code", TEXT[] = "text";

// The client's kinds.
constexpr char LOGIN[] = "login", LEAVE_ROOM[] = "leaveRoom", REQUEST[] = "request";
// The server's kinds.
constexpr char LOGGED_IN[] = "loggedIn", LOGIN_ERROR[] = "loginError", JOINING[] = "joining", JOINED[] = "joined",
               USER_ENTERED[] = "userEntered", USER_LEFT[] = "userLeft", RESPONSE[] = "response",
               ROOM_VARIABLES[] = "roomVariables", USER_VARIABLES[] = "userVariables", ADMIN_MESSAGE[] = "adminMessage";

constexpr size_t maxNameLength = 128; // Of a user or a room, in bytes.
constexpr size_t maxRoomUsers = 256;

[[nodiscard]] inline KeyedObject message(std::string_view kind) { return KeyedObject().putText(KIND, kind); }

} // namespace platform::envelope
