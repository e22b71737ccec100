#pragma once
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"

#include <array>

namespace game::tropical {

// Those who go through the ruins with the player, and where they wait on the second floor and at the end.
struct Explorer {
    const char* id;
    double waitsAt, endsAt;
};
constexpr std::array<Explorer, 3> explorers{{{"grandad", 2800, 5850}, {"lindy", 2700, 5750}, {"joe", 2600, 5650}}};

constexpr double secondFloorY = 825;
constexpr Point besideLastStones{4800, 600}; // Where Grandpa calls on the last floor.

} // namespace game::tropical
