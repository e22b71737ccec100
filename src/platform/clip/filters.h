#pragma once
#include "platform/clip/BitReader.h"
#include "platform/paint/Filter.h"

namespace platform {

// Reads the filter list of a placed child.
[[nodiscard]] Filters readFilters(BitReader& in);

} // namespace platform
