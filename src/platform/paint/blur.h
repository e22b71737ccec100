#pragma once
#include "platform/paint/Pixels.h"

namespace platform {

// Applies a separable box blur `passes` times. Pixels outside the image count as transparent.
void blur(Pixels& pixels, double sizeX, double sizeY, int passes);

// Returns how many pixels such a blur spreads colour in each direction.
int blurReach(double size, int passes);

} // namespace platform
