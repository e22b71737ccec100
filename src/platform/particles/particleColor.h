#pragma once
#include "platform/paint/pixelMath.h"

namespace platform::particles {

// Makes a colour that has no alpha byte opaque.
constexpr Color opaqueByDefault(Color color) { return alphaOf(color) ? color : color | 0xFF000000; }

// Interpolates each channel linearly, from `from` at 0 to `to` at 1.
constexpr Color mixColors(Color from, Color to, double fraction) {
    const uint32_t weight = toChannel(float(fraction * 255));
    return faded(opaqueByDefault(from), 255 - weight) + faded(opaqueByDefault(to), weight);
}

} // namespace platform::particles
