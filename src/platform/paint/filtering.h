#pragma once
#include "platform/paint/Filter.h"
#include "platform/paint/Pixels.h"

namespace platform {

// Returns the pixels that an object may touch after filtering. `unit` is the number of pixels per design unit.
PixelBox filteredBox(const Filters&, PixelBox object, double unit);

// Returns whether filtering the box fits the budget for time and memory. A file may ask for far more.
bool isWithinFilterBudget(const Filters& filters, const PixelBox& box, const PixelBox& visible);

// Applies the filters in order. The image must have the padding that `filteredBox` asks for.
void applyFilters(Pixels&, const Filters&, double unit);

} // namespace platform
