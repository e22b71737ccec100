#pragma once
#include <string_view>

namespace platform {

// Returns whether the regular expression matches anywhere in a short text. An invalid one is logged and matches
// nothing.
[[nodiscard]] bool regexSearch(std::string_view pattern, std::string_view text);

} // namespace platform
