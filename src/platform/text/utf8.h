#pragma once
#include <string>
#include <string_view>

namespace platform {

// One letter for each code point; each kind of line break becomes "\n". Bytes that are no UTF-8 become U+FFFD, one
// for each.
std::u32string lettersOf(std::string_view utf8);
std::string utf8Of(std::u32string_view letters);
bool isUtf8(std::string_view);

} // namespace platform
