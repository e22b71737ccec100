#pragma once
#include <string>
#include <string_view>

namespace platform {

std::string deflated(std::string_view); // a zlib stream, as small as it gets

} // namespace platform
