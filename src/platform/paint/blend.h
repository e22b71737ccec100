#pragma once
#include "platform/paint/color.h"

namespace platform {

// Puts a row of premultiplied pixels onto another; the upper ones are first faded by alpha / 255.
using BlendRow = void (*)(const uint32_t* upper, uint32_t* onto, int count, uint32_t alpha);
BlendRow blendRow(Blend);

// Keeps of each pixel as much as the mask has alpha there.
void cutRow(uint32_t* pixels, const uint32_t* mask, int count);

// Puts each pixel's straight colour through the transform.
void transformRow(uint32_t* pixels, int count, const ColorTransform&);

} // namespace platform
