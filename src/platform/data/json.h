#pragma once
#include "platform/data/Value.h"

#include <string>
#include <string_view>

namespace platform {

// Parses JSON. Malformed or too deeply nested input gives none, and `error` gets the position and reason.
Value readJson(std::string_view text, std::string* error = nullptr);

struct JsonStyle {
    bool (*keeps)(std::string_view key, const Value&) = nullptr; // A filter; rejected list items become null.
    bool tabs = false;                                           // Pretty-prints, indented with tabs.
};
// Serialises a value. Objects are written by their reflected fields, and non-finite numbers become null.
std::string toJson(const Value&, JsonStyle = {});

} // namespace platform
