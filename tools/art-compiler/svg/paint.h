#pragma once
#include "art-compiler/svg/Style.h"
#include "art-compiler/svg/pathData.h"

namespace platform::svg {

// The fill or the line of an element, in the space that `matrix` leads to; none where nothing is painted.
// `outline` is what gradients spread over.
std::optional<Fill> readPaint(SvgSources&, const Element&, const Style&, Look fillOrStroke, const Outline& outline,
                              const Matrix&, double alpha);

Stroke readStroke(const Style&, Fill, double scale);

} // namespace platform::svg
