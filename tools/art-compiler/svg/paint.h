#pragma once
#include "art-compiler/svg/Style.h"
#include "art-compiler/svg/pathData.h"

namespace art {

// Resolves an element's fill or stroke paint, transformed by the matrix; empty for "none". Gradients in bounding-box
// units span `outline`.
std::optional<Fill> readPaint(SvgSources&, const Element&, const Style&, Property fillOrStroke, const Outline& outline,
                              const Matrix&, double alpha);

Stroke readStroke(const Style&, Fill, double scale);

} // namespace art
