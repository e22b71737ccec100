/*
 * Recomputes the scaled box from the unscaled one on every change, so successive scales replace
 * each other instead of multiplying.
 */
#include "engine/components/Edge.h"

#include <cmath>

namespace engine {

namespace {
// A negative scale mirrors the side about the position.
void scaleSide(double scale, double from, double size, double& scaledFrom, double& scaledSize) {
    // A side from -20 with size 50 ends at 30. At scale -1 that end becomes the start, giving -30
    // with size 50.
    scaledFrom = (scale < 0 ? from + size : from) * scale;
    scaledSize = size * std::abs(scale);
}
} // namespace

void Edge::setScaleX(double scale) {
    // A NaN or infinite scale is ignored, and the previous box stays.
    if (!std::isfinite(scale)) return;
    scaleX_ = scale;
    scaleSide(scale, unscaled.x, unscaled.width, rectangle.x, rectangle.width);
}

void Edge::setScaleY(double scale) {
    if (!std::isfinite(scale)) return;
    scaleY_ = scale;
    scaleSide(scale, unscaled.y, unscaled.height, rectangle.y, rectangle.height);
}

} // namespace engine
