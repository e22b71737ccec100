/*
 * Changes a count within its limits.
 */
#include "game/dragdrop/Capacity.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace game {

double Capacity::add(double items) {
    const double wanted = count + items, limited = infinte() ? wanted : std::clamp(wanted, 0.0, capacity);
    if (limited != wanted && !allowOverflow) return 0;
    const double before = std::exchange(count, limited);
    // With capacity 5 and count 3, adding 4 under allowOverflow stops at 5 and returns 2.
    return limited == wanted ? items : std::abs(limited - before);
}

} // namespace game
