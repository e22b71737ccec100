#pragma once
#include "art-compiler/svg/Style.h"
#include "platform/paint/Art.h"

namespace art {

// Returns whether shapes of this style get a shade or a highlight.
[[nodiscard]] bool isShaded(const Style& style);

// Returns the figures that lie between a shape's fill and its outline: the shade and the highlight that its style asks
// for. `body` is the filled figure, and `scale` the factor by which its clip is magnified on screen.
[[nodiscard]] std::vector<Figure> shadingFigures(const Figure& body, const Style& style, double lineWidth,
                                                 double scale);

} // namespace art
