#pragma once
#include <string_view>

namespace platform {

// Whether the regular expression fits anywhere in a short text. A broken one fits nothing.
bool fits(std::string_view pattern, std::string_view text);

} // namespace platform
