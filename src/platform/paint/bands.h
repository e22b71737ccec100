#pragma once
#include <functional>

namespace platform {

// Splits rows of pixels over the cores, in bands that are worth a core's while.
void inBands(int width, int height, const std::function<void(int top, int bottom)>&);

} // namespace platform
