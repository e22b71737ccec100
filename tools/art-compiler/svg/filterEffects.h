#pragma once
#include "art-compiler/svg/Style.h"
#include "platform/paint/Filter.h"

namespace platform::svg {

// Of the property "filter", as in CSS, and of "data-filter", which knows all settings:
// "glow #ffffff blur 6 strength 10 knockout; shadow distance 4 angle 45".
Filters readFilters(const Element&, const Style&);

} // namespace platform::svg
