#pragma once
// The words from which an avatar's name is made, such as "Brave Penguin".

#include <string>
#include <string_view>
#include <vector>

namespace game::CharacterNames {

extern const std::vector<std::string_view> firstNames, lastNames;

[[nodiscard]] std::string randomName();

} // namespace game::CharacterNames
