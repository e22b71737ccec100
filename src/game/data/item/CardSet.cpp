#include "game/data/item/CardSet.h"

#include <algorithm>

namespace game {

bool CardSet::has(std::string_view cardId) const { return std::ranges::find(cardIds, cardId) != cardIds.end(); }

bool CardSet::add(const std::string& cardId) {
    if (has(cardId)) return false;
    cardIds.push_back(cardId);
    return true;
}

bool CardSet::remove(std::string_view cardId) {
    const auto at = std::ranges::find(cardIds, cardId);
    if (at == cardIds.end()) return false;
    cardIds.erase(at);
    return true;
}

} // namespace game
