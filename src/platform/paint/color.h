#pragma once
#include <cstdint>

namespace platform {

// A colour as 0xAARRGGBB with straight alpha, or as 0xRRGGBB where alpha does not apply.
using Color = uint32_t;

constexpr uint32_t alphaOf(Color c) { return c >> 24; }
constexpr uint32_t redOf(Color c) { return c >> 16 & 255; }
constexpr uint32_t greenOf(Color c) { return c >> 8 & 255; }
constexpr uint32_t blueOf(Color c) { return c & 255; }
// Returns the colour with its alpha replaced by a value from 0 to 1.
constexpr Color withAlpha(Color c, double alpha) {
    const double clamped = alpha < 0 ? 0 : alpha > 1 ? 1 : alpha;
    return (c & 0xFFFFFF) | static_cast<uint32_t>(clamped * 255 + 0.5) << 24;
}

// Multiplies each channel of a straight colour by a factor, adds an offset (−255 to 255) and clamps the result.
struct ColorTransform {
    float redFactor = 1, greenFactor = 1, blueFactor = 1, alphaFactor = 1;
    float redOffset = 0, greenOffset = 0, blueOffset = 0, alphaOffset = 0;

    // Returns whether this is the identity transform.
    bool plain() const { return *this == ColorTransform{}; }
    friend bool operator==(const ColorTransform&, const ColorTransform&) = default;

    // Concatenates two transforms: `inner` is applied first, then `outer`.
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

// The blend modes of display objects.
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
