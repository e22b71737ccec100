#pragma once
// Keyed objects in CBOR (RFC 8949). An integer takes its shortest form and a long always the eight-byte one, which is
// how the two stay apart.
//
// The JSON library's CBOR reader is not used, since it loses that width and recurses without limit on hostile input.

#include "platform/net/KeyedObject.h"

#include <optional>
#include <string>
#include <string_view>

namespace platform::cbor {

// The reader's limits, which bound its stack and the memory of the result.
constexpr int maxDepth = 16;
constexpr size_t maxValues = 4096;

[[nodiscard]] std::string encode(const KeyedObject& object);

// Gives nothing unless the bytes are exactly one map within the limits, with values of the six types and texts in
// UTF-8.
[[nodiscard]] std::optional<KeyedObject> decode(std::string_view bytes);

} // namespace platform::cbor
