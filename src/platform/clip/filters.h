#pragma once
#include "platform/clip/Bits.h"
#include "platform/paint/Filter.h"

namespace platform {

Filters readFilters(Bits&);

} // namespace platform
