#pragma once
// The chair lift between the cave and the park's entrance.

#include "game/scene/Character.h"

namespace game::family::gondola {

constexpr double rideSeconds = 5; // In each of the two scenes.

// Seats the rider, who then moves with the chair. Completes when the rider has sat down.
Done sitDown(const Character& rider, const Thing& chair);
void getOff(const Character& rider);

} // namespace game::family::gondola
