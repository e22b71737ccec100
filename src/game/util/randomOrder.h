#pragma once
#include "engine/util/Utils.h"
#include "game/gameNamespace.h"

#include <numeric>
#include <vector>

namespace game {

// Returns the numbers from `first` to `last`, both included. Every order is as likely as any other.
inline std::vector<int> randomOrder(int first, int last) {
    std::vector<int> numbers(last - first + 1);
    std::iota(numbers.begin(), numbers.end(), first);
    return Utils::shuffleArray(std::move(numbers));
}

} // namespace game
