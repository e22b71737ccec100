/*
 * Looks up a card by a linear search for the exact id.
 */
#include "game/data/item/CardSet.h"

#include <algorithm>

namespace game {

bool CardSet::has(std::string_view cardId) const { return std::ranges::find(cardIds, cardId) != cardIds.end(); }

} // namespace game
