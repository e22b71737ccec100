#include "platform/paint/bands.h"

#include "platform/base/workers.h"

#include <algorithm>

namespace platform {

void inBands(int width, int height, const std::function<void(int, int)>& paint) {
    constexpr int pixels = 32'000; // they stay in a core's own cache
    const int rows = std::max(1, pixels / std::max(1, width));
    inParallel((height + rows - 1) / rows, [&](int band) { paint(band * rows, std::min(height, (band + 1) * rows)); });
}

} // namespace platform
