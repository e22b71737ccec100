/*
 * Evaluates a condition tree recursively against the stored events, stopping at the first child
 * that settles an And or Or.
 */
#include "game/data/island/EventGroupData.h"

#include <algorithm>

namespace game {

bool ConditionData::holds(const Events& stored) const {
    const auto counts = [&](const ConditionData& child) { return child.holds(stored) != child.negated; };
    switch (type) {
    case Event: return stored.contains(event);
    // Without children, And holds and Or does not.
    case And: return std::ranges::all_of(conditions, counts);
    case Or: return std::ranges::any_of(conditions, counts);
    default: return false;
    }
}

} // namespace game
