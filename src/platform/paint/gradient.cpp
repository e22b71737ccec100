/*
 * Computes the colours of a gradient for runs of pixels. colorTable first turns the stops into a
 * table of premultiplied colours; gradientRow then maps each pixel to a position along the
 * gradient and mixes the two nearest entries. The table doesn't depend on where pixels lie, so one
 * table can serve many rows.
 */
#include "platform/paint/gradient.h"

#include "platform/paint/blend.h"
#include "platform/paint/pixelMath.h"
#include "platform/paint/simd.h"

namespace platform {

namespace {

double srgbToLinear(double c) { return c <= 0.04045 ? c / 12.92 : std::pow((c + 0.055) / 1.055, 2.4); }
double linearToSrgb(double c) { return c <= 0.0031308 ? c * 12.92 : 1.055 * std::pow(c, 1 / 2.4) - 0.055; }

Color lerpColor(Color a, Color b, double fraction, bool light) {
    const auto channel = [&](uint32_t from, uint32_t to, bool asLight) {
        // The double keeps the difference from wrapping when the channel falls.
        if (!asLight) return static_cast<uint32_t>(from + (double(to) - from) * fraction + 0.5);
        // Half way from 0 to 255 gives 188 here instead of 128. Alpha doesn't take this path.
        const double linear = srgbToLinear(from / 255.0) * (1 - fraction) + srgbToLinear(to / 255.0) * fraction;
        return static_cast<uint32_t>(linearToSrgb(linear) * 255 + 0.5);
    };
    return packed(channel(alphaOf(a), alphaOf(b), false), channel(redOf(a), redOf(b), light),
                  channel(greenOf(a), greenOf(b), light), channel(blueOf(a), blueOf(b), light));
}

// Returns the position of a point on the ray from the focus (0) to the unit circle (1).
double focalDistance(double focus, Point p) {
    // `rest` must stay above 0, which the clamp in gradientRow ensures. With focus 0.5, the point
    // 1, 0 gives 0.25 / (0.5 − 0.25) = 1, the edge of the circle.
    const double x = p.x - focus, squaredDistance = x * x + p.y * p.y, rest = 1 - focus * focus;
    // At the focus itself the division would be 0 / 0.
    if (squaredDistance == 0) return 0;
    const double along = focus * x;
    return squaredDistance / (std::sqrt(along * along + squaredDistance * rest) - along);
}

} // namespace

ColorTable colorTable(const Gradient& gradient, const ColorTransform& transform) {
    ColorTable table{};
    const auto& stops = gradient.stops;
    if (stops.empty()) return table;
    size_t next = 0;
    const auto add = [&](Color color) { table[next++] = premultiplied(transformed(color, transform)); };
    while (next <= stops[0].ratio) add(stops[0].color);
    for (size_t i = 1; i < stops.size() && next < table.size(); ++i) {
        const auto& from = stops[i - 1];
        const auto& to = stops[i];
        if (next > to.ratio) add(from.color);
        // The cursor is already past from.ratio, so the divisor is above 0 whenever the loop runs.
        // Between stops at 0 and 255, entry 51 gets a fraction of 0.2.
        while (next <= to.ratio)
            add(lerpColor(from.color, to.color, (double(next) - from.ratio) / (to.ratio - from.ratio),
                          gradient.linearLight));
    }
    while (next < table.size()) add(stops.back().color);
    return table;
}

void gradientRow(const Gradient& gradient, const ColorTable& table, Point at, Point step, int count, uint32_t* out) {
    const double focus = std::clamp(gradient.focus, -0.998, 0.998);
    const auto colorAt = [&](int i) {
        const Point p = (at + step * i) * (1 / Gradient::half);
        double t = !gradient.radial ? (p.x + 1) / 2
                   : focus == 0     ? std::sqrt(p.x * p.x + p.y * p.y)
                                    : focalDistance(focus, p);
        // 1.25 becomes 0.25, and −0.25 becomes 0.75.
        if (gradient.spread == Gradient::Repeat) t -= std::floor(t);
        // 1.25 folds back to 0.75.
        if (gradient.spread == Gradient::Reflect) t = std::abs(t - 2 * std::round(t / 2));
        // An entry stands for the middle of its step, so 0.5 gives 127.5, an even mix of entries
        // 127 and 128. NaN fails the test and gives 0.
        const double position = t > 0 ? std::clamp(t * 256 - 0.5, 0.0, 255.0) : 0; // Interpolates two entries.
        const int entry = static_cast<int>(position), next = std::min(entry + 1, 255);
        const auto fraction = static_cast<float>(position - entry);
        return I32x4::mix(I32x4(table[size_t(entry)]), 1 - fraction, I32x4(table[size_t(next)]), fraction);
    };
    // A linear gradient depends on x alone, so when x doesn't change along the row, one colour
    // fills it.
    const bool vertical = !gradient.radial && step.x == 0; // Like most skies and walls.
    if (vertical) fillRow(out, count, colorAt(0));
    else
        for (int i = 0; i < count; ++i) out[i] = colorAt(i);
}

} // namespace platform
