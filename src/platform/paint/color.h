#pragma once
#include <cstdint>

namespace platform {

using Color = uint32_t; // 0xAARRGGBB, straight alpha; where no alpha is asked for, 0xRRGGBB

constexpr uint32_t alphaOf(Color c) { return c >> 24; }
constexpr uint32_t redOf(Color c) { return c >> 16 & 255; }
constexpr uint32_t greenOf(Color c) { return c >> 8 & 255; }
constexpr uint32_t blueOf(Color c) { return c & 255; }
constexpr Color withAlpha(Color c, double alpha) {
    const double kept = alpha < 0 ? 0 : alpha > 1 ? 1 : alpha;
    return (c & 0xFFFFFF) | static_cast<uint32_t>(kept * 255 + 0.5) << 24;
}

// For each channel of a straight colour: factor, then offset (−255 to 255), then clamped.
struct ColorTransform {
    float redFactor = 1, greenFactor = 1, blueFactor = 1, alphaFactor = 1;
    float redOffset = 0, greenOffset = 0, blueOffset = 0, alphaOffset = 0;

    bool plain() const { return *this == ColorTransform{}; }
    friend bool operator==(const ColorTransform&, const ColorTransform&) = default;

    // What an object's colours go through inside a parent that has `outer`.
    friend ColorTransform operator*(const ColorTransform& outer, const ColorTransform& inner) {
        return {outer.redFactor * inner.redFactor,
                outer.greenFactor * inner.greenFactor,
                outer.blueFactor * inner.blueFactor,
                outer.alphaFactor * inner.alphaFactor,
                outer.redFactor * inner.redOffset + outer.redOffset,
                outer.greenFactor * inner.greenOffset + outer.greenOffset,
                outer.blueFactor * inner.blueOffset + outer.blueOffset,
                outer.alphaFactor * inner.alphaOffset + outer.alphaOffset};
    }
};

enum class Blend : uint8_t {
    Normal,
    Layer,
    Multiply,
    Screen,
    Lighten,
    Darken,
    Difference,
    Add,
    Subtract,
    Invert,
    Alpha,
    Erase,
    Overlay,
    HardLight
};

} // namespace platform
