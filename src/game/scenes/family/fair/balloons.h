#pragma once
// The fair's balloons: those tied to the stands, and the one that somebody holds.

#include "game/scene/Character.h"
#include "platform/paint/color.h"

namespace game::family::balloons {

// Colours a balloon's "shape", and lets the balloon sway on a string that starts at the knot.
void tie(const Thing& balloon, const Thing& knot, Color color);

void give(const Character& holder);
void takeFrom(const Character& holder);

// Keeps the holder rising, free of gravity. Call it in each frame, since a low speed is lost at the take-off and at
// platforms on the way.
void lift(const Character& holder);
void letFall(const Character& holder);

} // namespace game::family::balloons
