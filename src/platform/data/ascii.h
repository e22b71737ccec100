#pragma once
// ASCII character classes and case conversion. Other bytes are left unchanged.

#include <string>
#include <string_view>

namespace platform {

constexpr std::string_view whiteSpace = " \t\n\f\r";

constexpr bool isSpace(char c) { return whiteSpace.find(c) != whiteSpace.npos; }
constexpr bool isDigit(char c) { return c >= '0' && c <= '9'; }
constexpr bool isLetter(char c) { return (c | 0x20) >= 'a' && (c | 0x20) <= 'z'; }
constexpr char toLowerChar(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; }

std::string_view trimmed(std::string_view text); // Strips white space from both ends.
std::string toLower(std::string_view text);
bool equalsIgnoreCase(std::string_view a, std::string_view b);

} // namespace platform
