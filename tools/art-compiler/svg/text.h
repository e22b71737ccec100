#pragma once
#include "art-compiler/svg/Style.h"
#include "art-compiler/svg/pathData.h"
#include "platform/clip/ClipDefinition.h"

namespace art {

// Converts a <text> into a text field whose box begins at (0, 0). `place` receives the box's offset from the element's
// origin.
TextDefinition readText(const Element&, const Style&, Point& place);

// Converts a <text> into the outlines of its glyphs, in the element's font and size.
Outline readLettering(const Element& element, const Style& style);

} // namespace art
