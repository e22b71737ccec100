#pragma once
#include "platform/paint/Pixels.h"

namespace platform {

// A box of so many pixels, applied so often. What lies outside is empty.
void blur(Pixels&, double across, double down, int passes);

// How far that carries colour.
int blurReach(double size, int passes);

} // namespace platform
