#pragma once
#include "platform/paint/Filter.h"
#include "platform/paint/Pixels.h"

namespace platform {

// The pixels that an object may touch once it is filtered. `unit`: pixels for one design unit.
PixelBox filteredBox(const Filters&, PixelBox object, double unit);

// Whether that can be done in a moment. Files may ask for more than there is memory and time.
bool isQuick(const Filters&, const PixelBox&);

// Applies the effects to an object that has been painted with that much room around it.
void applyFilters(Pixels&, const Filters&, double unit);

} // namespace platform
