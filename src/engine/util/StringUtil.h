#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine::StringUtil {

constexpr char NEW_LINE = '\n';

std::string removeWhiteSpace(std::string_view); // all of it, not only at the ends
std::string removeFirst(std::string_view);      // without its first letter
std::string removeLast(std::string_view);
std::string lowerCase(std::string_view); // the letters A to Z
std::string upperCase(std::string_view);
std::string capitalised(std::string_view);                      // "toyFactory" into "ToyFactory"
std::vector<std::string_view> split(std::string_view, char at); // "a,,b" into three

} // namespace engine::StringUtil
