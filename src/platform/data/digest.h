#pragma once
#include <string>
#include <string_view>

namespace platform {

std::string sha1(std::string_view bytes);              // Returns 40 lower-case hex digits.
std::string sha1OfFile(const std::string& nativePath); // The same, or "" if the file can't be read.
std::string base64(std::string_view bytes);            // Uses the standard alphabet, with padding.

} // namespace platform
