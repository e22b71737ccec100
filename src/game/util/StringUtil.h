#pragma once
#include <string>
#include <string_view>

namespace game::StringUtil {

constexpr char NEW_LINE = '\n';

std::string removeWhiteSpace(std::string_view); // all of it, not only at the ends
std::string removeFirst(std::string_view);      // without its first letter
std::string removeLast(std::string_view);
std::string lowerCase(std::string_view); // the letters A to Z

} // namespace game::StringUtil
