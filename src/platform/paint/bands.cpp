#include "platform/paint/bands.h"

#include "platform/base/workers.h"

#include <algorithm>

namespace platform {

void inBands(int width, int height, const std::function<void(int, int)>& paintBand) {
    constexpr int pixelsPerBand = 32'000; // A band of this size fits in a core's cache.
    const int rows = std::max(1, pixelsPerBand / std::max(1, width));
    inParallel((height + rows - 1) / rows,
               [&](int band) { paintBand(band * rows, std::min(height, (band + 1) * rows)); });
}

} // namespace platform
