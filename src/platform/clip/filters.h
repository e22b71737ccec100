#pragma once
#include "platform/clip/Bits.h"
#include "platform/paint/Filter.h"

namespace platform {

// Reads the filter list of a placed child.
[[nodiscard]] Filters readFilters(Bits& in);

} // namespace platform
