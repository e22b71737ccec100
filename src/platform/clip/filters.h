#pragma once
#include "platform/clip/bits.h"
#include "platform/paint/filter.h"

namespace platform {

Filters readFilters(Bits&);

} // namespace platform
