#pragma once
#include <functional>

namespace platform {

// Splits an image into horizontal bands, calls `paintBand` for them in parallel, and returns when all are done.
void inBands(int width, int height, const std::function<void(int top, int bottom)>& paintBand);

} // namespace platform
