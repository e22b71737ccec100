#pragma once
// What a finger or the mouse does. Each gesture runs frames until it is complete.

#include "devtools/script/Locator.h"

namespace devtools {

constexpr double tapSeconds = 0.1;

// Waits until input is unlocked and the target can be hit, and returns the point in stage coordinates. It walks the
// avatar towards a target that lies to the left or right of the screen.
Point reach(Script& script, const Locator& target);

void press(Script& script, Point stagePoint);
// Presses there, or further towards the middle of the screen if a character or a door would take the press.
void pressBeside(Script& script, Point stagePoint);
void slide(Script& script, Point stagePoint, double seconds); // Moves the pointer there at an even speed.
void release(Script& script);

// Reaches the target, presses it for that long and releases it.
void tap(Script& script, const Locator& target, double seconds = tapSeconds);

} // namespace devtools
