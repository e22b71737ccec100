#pragma once
#include "platform/base/Object.h"
#include "platform/net/KeyedObject.h"

#include <vector>

namespace platform {

// A user of the room server. The client keeps one object for as long as it knows the user, and updates its variables.
class RoomUser : public Object {
public:
    RoomUser(int32_t id, std::string name, bool isMe = false) : id(id), name(std::move(name)), isMe(isMe) {}

    const int32_t id;
    const std::string name; // Unique among the known users, and not empty.
    const bool isMe;        // Whether this is the client's own user.
    KeyedObject variables;  // Set by the server.
};

// A room that the client has joined.
class Room : public Object {
public:
    Room(int32_t id, std::string name) : id(id), name(std::move(name)) {}

    const int32_t id;
    const std::string name;
    KeyedObject variables;            // Set by the server.
    std::vector<Ref<RoomUser>> users; // The client's own user is among them.
};

} // namespace platform
