/*
 * Widens a box by a margin and rounds it outward, so that partly covered pixels are included.
 */
#include "platform/paint/pixels.h"

namespace platform {

PixelBox pixelsAround(const Bounds& box, double margin) {
    if (box.empty()) return {};
    // Clamps first because converting a double beyond int's range is undefined.
    const auto whole = [](double v) { return int(std::clamp(v, -1e9, 1e9)); };
    return {whole(std::floor(box.left - margin)), whole(std::floor(box.top - margin)),
            whole(std::ceil(box.right + margin)), whole(std::ceil(box.bottom + margin))};
}

} // namespace platform
