#pragma once
// Letters A to Z, digits and white space. What else a text holds is left as it is.

#include <string>
#include <string_view>

namespace platform {

constexpr std::string_view whiteSpace = " \t\n\f\r";

constexpr bool isBlank(char c) { return whiteSpace.find(c) != whiteSpace.npos; }
constexpr bool isDigit(char c) { return c >= '0' && c <= '9'; }
constexpr bool isLetter(char c) { return (c | 0x20) >= 'a' && (c | 0x20) <= 'z'; }
constexpr char smallLetter(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; }

std::string_view trimmed(std::string_view); // without white space at the ends
std::string smallLetters(std::string_view);
bool sameLetters(std::string_view, std::string_view); // small or capital

} // namespace platform
