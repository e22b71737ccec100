#include "platform/paint/gradient.h"

#include "platform/paint/lanes.h"
#include "platform/paint/pixelMath.h"

namespace platform {

namespace {

double toLight(double c) { return c <= 0.04045 ? c / 12.92 : std::pow((c + 0.055) / 1.055, 2.4); }
double fromLight(double c) { return c <= 0.0031308 ? c * 12.92 : 1.055 * std::pow(c, 1 / 2.4) - 0.055; }

Color mixed(Color a, Color b, double part, bool light) {
    const auto channel = [&](uint32_t from, uint32_t to, bool asLight) {
        if (!asLight) return static_cast<uint32_t>(from + (double(to) - from) * part + 0.5);
        const double linear = toLight(from / 255.0) * (1 - part) + toLight(to / 255.0) * part;
        return static_cast<uint32_t>(fromLight(linear) * 255 + 0.5);
    };
    return packed(channel(alphaOf(a), alphaOf(b), false), channel(redOf(a), redOf(b), light),
                  channel(greenOf(a), greenOf(b), light), channel(blueOf(a), blueOf(b), light));
}

// From a point inside the circle of radius 1, how far out a point lies on the ray through it.
double focalDistance(double focus, Point p) {
    const double x = p.x - focus, ways = x * x + p.y * p.y, rest = 1 - focus * focus;
    if (ways == 0) return 0;
    const double along = focus * x;
    return ways / (std::sqrt(along * along + ways * rest) - along);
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
        while (next <= to.ratio)
            add(mixed(from.color, to.color, (double(next) - from.ratio) / (to.ratio - from.ratio),
                      gradient.linearLight));
    }
    while (next < table.size()) add(stops.back().color);
    return table;
}

void gradientRow(const Gradient& gradient, const ColorTable& table, Point at, Point step, int count, uint32_t* out) {
    const double focus = std::clamp(gradient.focus, -0.998, 0.998);
    for (int i = 0; i < count; ++i) {
        const Point p = (at + step * i) * (1 / Gradient::half);
        double t = !gradient.radial ? (p.x + 1) / 2 : focus == 0 ? p.length() : focalDistance(focus, p);
        if (gradient.spread == Gradient::Repeat) t -= std::floor(t);
        if (gradient.spread == Gradient::Reflect) t = std::abs(t - 2 * std::round(t / 2));
        const double place = t > 0 ? std::clamp(t * 256 - 0.5, 0.0, 255.0) : 0; // between the middles of two entries
        const size_t entry = static_cast<size_t>(place), next = std::min<size_t>(entry + 1, 255);
        const auto part = static_cast<float>(place - static_cast<double>(entry));
        out[i] = Four::mix(Four(table[entry]), 1 - part, Four(table[next]), part);
    }
}

} // namespace platform
