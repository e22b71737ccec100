#pragma once
// Remoting packets in the Action Message Format, version 0.

#include "platform/data/Value.h"

namespace platform::amf {

// An array with named entries only. A plain map is written as an anonymous object instead; both are read as maps.
struct AssociativeArray : Object {
    explicit AssociativeArray(ValueMap entries) : entries(std::move(entries)) {}
    ValueMap entries;
};

// A call has the target "Service/method", the response "/id" and a list of arguments as its body. Its answer has the
// target "/id/onResult" or "/id/onStatus".
struct Message {
    std::string target, response;
    Value body;
};

std::string writePacket(const std::vector<Message>& messages);
// Returns nothing if the packet is malformed, nested too deeply, or would expand to an unreasonable size.
std::optional<std::vector<Message>> readPacket(std::string_view bytes);

} // namespace platform::amf
