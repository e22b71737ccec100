#pragma once
#include "platform/paint/Art.h"

#include <array>

namespace platform {

// A gradient's lookup table of premultiplied colours.
using ColorTable = std::array<uint32_t, 256>;

ColorTable colorTable(const Gradient&, const ColorTransform&);

// Shades a row of pixels. `at` is the first pixel and `step` the distance between two, both in gradient space.
void gradientRow(const Gradient&, const ColorTable&, Point at, Point step, int count, uint32_t* out);

} // namespace platform
