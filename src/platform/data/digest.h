#pragma once
#include <string>
#include <string_view>

namespace platform {

std::string sha1(std::string_view bytes);   // 40 digits, "a9993e36…"
std::string base64(std::string_view bytes); // standard letters, padded

} // namespace platform
