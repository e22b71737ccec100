#pragma once
#include "art-compiler/svg/Style.h"
#include "platform/clip/ClipDefinition.h"

namespace platform::svg {

// A <text> as a field; its box begins at (0, 0). `place` gets where that is beside the element's own origin.
TextDefinition readText(const Element&, const Style&, Point& place);

} // namespace platform::svg
