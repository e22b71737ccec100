#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine::StringUtil {

constexpr char NEW_LINE = '\n';

[[nodiscard]] std::string removeWhiteSpace(std::string_view text); // Removes all white space, not only at the ends.
[[nodiscard]] std::string removeFirst(std::string_view text);      // Removes the first UTF-8 character.
[[nodiscard]] std::string removeLast(std::string_view text);
[[nodiscard]] std::string lowerCase(std::string_view text); // Converts the letters A to Z only.
[[nodiscard]] std::string upperCase(std::string_view text);
[[nodiscard]] std::string capitalised(std::string_view text); // Turns "toyFactory" into "ToyFactory".
[[nodiscard]] std::vector<std::string_view> split(std::string_view text,
                                                  char separator); // Keeps empty parts: "a,,b" has three.

} // namespace engine::StringUtil
