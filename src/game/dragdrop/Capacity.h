#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// How many items a stack or a drop target holds. A capacity of 0 or less is unlimited.
class Capacity : public Component {
public:
    explicit Capacity(double capacity = 1, bool startFull = false, bool allowOverflow = false)
        : capacity(capacity), count(startFull ? capacity : 0), allowOverflow(allowOverflow) {}

    bool infinte() const { return capacity <= 0; }
    bool full() const { return !infinte() && count == capacity; }
    bool empty() const { return !infinte() && count == 0; }

    // Adds items and returns `items`. If they do not fit, nothing changes and it returns 0, unless `allowOverflow` is
    // set: then the count stops at its limit, and it returns by how much the count changed.
    double add(double items);
    double remove(double items) { return add(-items); }

    double capacity, count;
    bool allowOverflow;
};

} // namespace game
