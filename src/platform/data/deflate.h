#pragma once
#include <string>
#include <string_view>

namespace platform {

std::string deflated(std::string_view bytes); // Returns a zlib stream at maximum compression.

} // namespace platform
