#pragma once
#include "platform/net/KeyedObject.h"
#include "platform/net/MessageStream.h"
#include "platform/net/cbor.h"

#include <memory>

namespace rooms {

using namespace platform;

class SceneRoom;

// One client's connection to the server, and its user once it has logged in.
struct Session {
    std::unique_ptr<MessageStream> stream;
    int64_t connectedAt = 0; // In milliseconds of the Clock.

    int32_t id = 0; // 0 until the login.
    std::string name;
    KeyedObject variables;
    SceneRoom* room = nullptr;
    bool hasLocation = false; // Only clients in test mode report one, and only they can become bots.
    bool isAnt = false;
    bool kicked = false;

    void send(const KeyedObject& message) const { stream->send(cbor::encode(message)); }
    void respond(std::string_view command, const KeyedObject& params = {}) const;
    [[nodiscard]] KeyedObject description(std::string_view kind) const; // A message with the id, name and variables.
};

[[nodiscard]] KeyedObject response(std::string_view command, const KeyedObject& params); // An extension response.

} // namespace rooms
