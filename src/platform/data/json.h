#pragma once
#include "platform/data/Value.h"

#include <string>
#include <string_view>

namespace platform {

// None for a broken text, or one that is nested too deeply: then `error` says where and why.
Value readJson(std::string_view text, std::string* error = nullptr);

struct JsonStyle {
    bool (*keeps)(std::string_view key, const Value&) = nullptr; // others are left out; in lists they become null
    bool tabs = false;                                           // one member a line, indented
};
// Records are written by their described fields; what is not finite becomes null.
std::string toJson(const Value&, JsonStyle = {});

} // namespace platform
