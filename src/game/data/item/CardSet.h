#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace game {

// The cards of one set that the player holds, oldest first.
struct CardSet {
    std::string id; // An island's name, "games", "store" and so on.
    std::vector<std::string> cardIds = {};

    bool has(std::string_view cardId) const;
};

} // namespace game
