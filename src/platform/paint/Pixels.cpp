/*
 * Rounds bounds outwards to whole pixels, clamped to ±1e9 before the cast, which is undefined for
 * values beyond an int; empty bounds stay empty whatever the margin.
 */
#include "platform/paint/Pixels.h"

namespace platform {

int toPixel(double whole) { return int(std::max(-1e9, std::min(1e9, whole))); }

PixelBox pixelsAround(const Bounds& box, double margin) {
    if (box.empty()) return {};
    return {toPixel(std::floor(box.left - margin)), toPixel(std::floor(box.top - margin)),
            toPixel(std::ceil(box.right + margin)), toPixel(std::ceil(box.bottom + margin))};
}

} // namespace platform
