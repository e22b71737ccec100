#pragma once
#include "art-compiler/svg/Style.h"
#include "platform/paint/Filter.h"

namespace art {

// Parses the CSS property "filter" and the attribute "data-filter", which exposes all parameters: "glow #ffffff blur 6
// strength 10 knockout; shadow distance 4 angle 45".
Filters readFilters(const Element&, const Style&);

// Returns a hard glow that outlines a text field with the style's stroke.
Filter outlineFilter(const Style& style);

} // namespace art
