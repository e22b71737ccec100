#pragma once
// Arithmetic on single premultiplied pixels, rounded to the nearest.

#include "platform/paint/color.h"

#include <algorithm>

namespace platform {

// Multiplies each channel by alpha / 255.
constexpr uint32_t faded(uint32_t pixel, uint32_t alpha) {
    uint32_t redBlue = (pixel & 0xFF00FF) * alpha + 0x800080;
    uint32_t alphaGreen = (pixel >> 8 & 0xFF00FF) * alpha + 0x800080;
    redBlue = (redBlue + (redBlue >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF;
    alphaGreen = (alphaGreen + (alphaGreen >> 8 & 0xFF00FF)) & 0xFF00FF00;
    return redBlue | alphaGreen;
}

// The Porter-Duff "source over" operator.
constexpr uint32_t over(uint32_t top, uint32_t below) { return top + faded(below, 255 - alphaOf(top)); }

constexpr uint32_t packed(uint32_t alpha, uint32_t red, uint32_t green, uint32_t blue) {
    return alpha << 24 | red << 16 | green << 8 | blue;
}

constexpr uint32_t premultiplied(Color c) { return (c & 0xFF000000) | (faded(c, alphaOf(c)) & 0xFFFFFF); }

// Converts a premultiplied pixel to straight alpha.
constexpr Color straight(uint32_t pixel) {
    const uint32_t alpha = alphaOf(pixel);
    if (alpha == 255) return pixel;
    if (alpha == 0) return 0;
    const auto channel = [alpha](uint32_t c) { return std::min(255u, (c * 255 + alpha / 2) / alpha); };
    return packed(alpha, channel(redOf(pixel)), channel(greenOf(pixel)), channel(blueOf(pixel)));
}

// Clamps and rounds a value to 0 to 255. NaN gives 0.
constexpr uint32_t toChannel(float value) {
    return static_cast<uint32_t>(std::min(std::max(0.f, value), 255.f) + 0.5f);
}

// Applies a colour transform to a straight colour.
constexpr Color transformed(Color c, const ColorTransform& by) {
    const auto channel = [](uint32_t value, float factor, float offset) {
        return toChannel(static_cast<float>(value) * factor + offset);
    };
    return packed(channel(alphaOf(c), by.alphaFactor, by.alphaOffset), channel(redOf(c), by.redFactor, by.redOffset),
                  channel(greenOf(c), by.greenFactor, by.greenOffset),
                  channel(blueOf(c), by.blueFactor, by.blueOffset));
}

} // namespace platform
