/*
 * Turns brightness, contrast, saturation and hue into one colour matrix filter. Each setting
 * becomes a 4 × 5 matrix of its own, with the offset in the fifth column, and combined folds them
 * into the filter's matrix one after another.
 */
#include "platform/paint/filter.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace platform {

namespace {

using Rows = std::array<float, 20>; // 4 of 5

// How bright each channel looks.
constexpr double red = 0.213, green = 0.715, blue = 0.072;

// First `inner`, then `outer`.
Rows combined(const Rows& outer, const Rows& inner) {
    Rows result;
    for (size_t row = 0; row < 20; row += 5)
        for (size_t column = 0; column < 5; ++column) {
            // Only the fifth column takes outer's own offset; inner's offsets go through outer's
            // factors.
            float sum = column == 4 ? outer[row + 4] : 0;
            for (size_t i = 0; i < 4; ++i) sum += outer[row + i] * inner[i * 5 + column];
            result[row + column] = sum;
        }
    return result;
}

// Each channel × factor + offset.
Rows scaled(double factor, double offset) {
    const auto f = float(factor), o = float(offset);
    return {f, 0, 0, 0, o, 0, f, 0, 0, o, 0, 0, f, 0, o, 0, 0, 0, 1, 0};
}

// Grey stays grey; what the colour adds to it is turned by an angle and made stronger.
Rows turned(double strength, double angle) {
    // With strength 0 each row is just the three weights, which gives grey.
    const double c = strength * std::cos(angle), s = strength * std::sin(angle);
    const auto row = [](double r, double g, double b) { return std::array{float(r), float(g), float(b)}; };
    const auto a = row(red + c * (1 - red) - s * red, green - c * green - s * green, blue - c * blue + s * (1 - blue));
    const auto b = row(red - c * red + s * 0.143, green + c * (1 - green) + s * 0.140, blue - c * blue - s * 0.283);
    const auto d = row(red - c * red - s * (1 - red), green - c * green + s * green, blue + c * (1 - blue) + s * blue);
    return {a[0], a[1], a[2], 0, 0, b[0], b[1], b[2], 0, 0, d[0], d[1], d[2], 0, 0, 0, 0, 0, 1, 0};
}

// NaN would pass through std::clamp, so it is caught first; an infinity becomes the limit.
double within(double value, double most) { return std::isnan(value) ? 0 : std::clamp(value, -most, most); }

} // namespace

Filter Filter::adjustedColors(double brightness, double contrast, double saturation, double hue) {
    brightness = within(brightness, 100), contrast = within(contrast, 100) / 100;
    saturation = within(saturation, 100) / 100, hue = within(hue, 180) * std::numbers::pi / 180;
    // No change gives tan 45° = 1, and −100 gives 0. The cap of 1.9 ends at about 12.7, short of
    // 90°, where the tangent has no bound.
    const double steepness = std::tan(std::min(contrast + 1, 1.9) * std::numbers::pi / 4);
    // Runs from 0 at −100 through 1 at 0 to 4 at 100.
    const double color = saturation < 0 ? 1 + saturation : 1 + 3 * saturation;
    Filter filter{.kind = ColorMatrix};
    // Each step goes on the outside, so brightness acts first and hue last.
    for (const auto& step :
         {scaled(1, brightness), scaled(steepness, 127.5 * (1 - steepness)), turned(color, 0), turned(1, hue)})
        filter.matrix = combined(step, filter.matrix);
    return filter;
}

} // namespace platform
