#pragma once
#include "platform/paint/color.h"

namespace platform {

// Blends a row of premultiplied pixels onto another, with an extra opacity of `alpha` / 255.
using BlendRow = void (*)(const uint32_t* source, uint32_t* target, int count, uint32_t alpha);
// Returns the row function that implements a blend mode.
BlendRow blendRow(Blend);

// Does what std::fill_n does, which the compiler does not vectorise.
void fillRow(uint32_t* pixels, int count, uint32_t color);

// Multiplies each pixel by the alpha of the mask's pixel.
void maskRow(uint32_t* pixels, const uint32_t* mask, int count);

// Applies a colour transform to a row of premultiplied pixels.
void transformRow(uint32_t* pixels, int count, const ColorTransform&);

} // namespace platform
