#pragma once
#include "platform/paint/Art.h"

#include <array>

namespace platform {

using ColorTable = std::array<uint32_t, 256>; // premultiplied

ColorTable colorTable(const Gradient&, const ColorTransform&);

// The entries of the table for a row of places, `step` apart, in the gradient's own space.
void gradientRow(const Gradient&, const ColorTable&, Point at, Point step, int count, uint32_t* out);

} // namespace platform
