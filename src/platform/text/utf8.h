#pragma once
#include <string>
#include <string_view>

namespace platform {

// Decodes UTF-8 into code points. Every kind of line break becomes "\n", and each invalid byte becomes U+FFFD.
std::u32string decodeUtf8(std::string_view utf8);
std::string encodeUtf8(std::u32string_view letters);
bool isUtf8(std::string_view);

} // namespace platform
