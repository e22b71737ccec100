#include "art-compiler/svg/shading.h"

namespace art {

namespace {

constexpr Point towardsLight{-0.66, -0.75};

double dot(Point a, Point b) { return a.x * b.x + a.y * b.y; }

// Returns the contour with no edge longer than `step`.
Region::Contour subdivided(const Region::Contour& contour, double step) {
    Region::Contour result;
    Point from = contour.back();
    for (const Point to : contour) {
        const double count = std::ceil((to - from).length() / step);
        for (int i = 1; i <= count; ++i) result.push_back(from + (to - from) * (i / count));
        from = to;
    }
    return result;
}

// Moves a shape towards the light. The distance swells and ebbs along the way, as a brush stroke would.
Region shiftedToLight(const Region& shape, double distance) {
    const Point center = shape.bounds().box().center();
    const double wave = 10 + 3.2 * distance;
    std::vector<Region::Contour> contours;
    for (const Region::Contour& contour : shape.contours()) {
        for (Point& p : contours.emplace_back(subdivided(contour, wave / 3))) {
            const double along = ((p.x - center.x) - (p.y - center.y)) / wave;
            p = p + towardsLight * (distance * (1 + 0.13 * std::cos(along * 0.9) + 0.07 * std::sin(along * 0.37)));
        }
    }
    return Region(contours);
}

// Returns the radius of the largest disc inside a shape, by bisection.
double inradius(const Region& shape) {
    double low = shape.thickness() / 2, high = low * 3;
    for (int i = 0; i < 4; ++i) {
        const double middle = (low + high) / 2;
        (shape.grown(-middle).empty() ? high : low) = middle;
    }
    return low;
}

// A closed contour that can be followed in either direction by arc length.
class ContourWalk {
public:
    explicit ContourWalk(const Region::Contour& contour) : points_(contour) {
        points_.push_back(points_.front());
        for (size_t i = 1; i < points_.size(); ++i)
            distances_.push_back(distances_.back() + (points_[i] - points_[i - 1]).length());
    }

    double length() const { return distances_.back(); }
    double nearestToLight() const {
        const auto best = std::ranges::max_element(points_, {}, [](Point p) { return dot(p, towardsLight); });
        return distances_[best - points_.begin()];
    }
    Point at(double distance) const {
        distance -= std::floor(distance / length()) * length();
        const size_t i = std::upper_bound(distances_.begin(), distances_.end() - 1, distance) - distances_.begin();
        const double fraction = (distance - distances_[i - 1]) / (distances_[i] - distances_[i - 1]);
        return points_[i - 1] + (points_[i] - points_[i - 1]) * fraction;
    }
    // Returns how far one can go from `start`, up to the signed `limit`, while the edge faces the light.
    double litReach(double start, double limit) const {
        constexpr int steps = 16;
        for (int i = 1; i <= steps; ++i) {
            const double here = start + limit * i / steps;
            const Point tangent = at(here + 0.3) - at(here - 0.3);
            if (dot({tangent.y, -tangent.x}, towardsLight) < 0.6 * tangent.length()) return limit * (i - 1) / steps;
        }
        return limit;
    }

private:
    Region::Contour points_;
    std::vector<double> distances_{0};
};

Color mixTone(Color color, Color other, double fraction) {
    const auto channel = [&](int shift) {
        return static_cast<Color>(std::lerp(color >> shift & 255, other >> shift & 255, fraction) + 0.5) << shift;
    };
    return (color & 0xFF000000) | channel(16) | channel(8) | channel(0);
}

} // namespace

Region shadeOf(const Region& shape, const ShadingOptions& options) {
    const double thickness = shape.thickness();
    if (thickness < 1.2 * options.lineWidth + 1) return {};
    // The band grows more slowly than the shape: a wall has a shaded edge, a berry a shaded third.
    const double width = options.depth * std::min({0.3 * thickness, 1.5 * std::pow(thickness, 0.55), 20.0});
    const double distance = width + options.lineWidth / 2;
    // The second copy keeps the first from jumping over narrow gaps, such as those between fingers.
    const Region band =
        shape - (shiftedToLight(shape, distance) & shiftedToLight(shape, distance / 2).grown(distance / 4));
    // Closing the band rounds the corners of the lit part.
    const double radius = std::min(1.3 * width, 0.22 * thickness);
    return (band.grown(radius).grown(-radius) | band) & shape;
}

Highlight highlightOf(const Region& shape, const ShadingOptions& options) {
    const double room = inradius(shape) - options.lineWidth / 2;
    if (room < 2) return {};
    const double width = std::min({0.42 * room, 1.05 * std::sqrt(room), 8.0});
    const double inset = options.lineWidth / 2 + width / 2 + std::min(0.2 * room, 7.0);
    const double rounding = std::min(0.45 * (room + options.lineWidth / 2 - inset), 18.0);
    const Region track = shape.grown(-inset - rounding).grown(rounding);
    if (track.empty()) return {};

    const auto reachToLight = [](const Region::Contour& contour) {
        const ContourWalk walk(contour);
        return dot(walk.at(walk.nearestToLight()), towardsLight);
    };
    const ContourWalk walk(*std::ranges::max_element(track.contours(), {}, reachToLight));
    const double start = walk.nearestToLight();
    const double limit = std::min(0.075 * walk.length(), 30.0);
    const double from = start + walk.litReach(start, -limit), to = start + walk.litReach(start, limit);

    Highlight highlight{.width = width};
    constexpr int segments = 12;
    highlight.path.moveTo(walk.at(from));
    for (int i = 1; i <= segments; ++i) highlight.path.lineTo(walk.at(std::lerp(from, to, double(i) / segments)));
    if (to - from > 4 * width && room > 14) { // a long stroke is followed by a dot
        highlight.path.moveTo(walk.at(to + 1.7 * width));
        highlight.path.lineTo(walk.at(to + 1.9 * width));
    }
    return highlight;
}

Color shadeTone(Color color) { return mixTone(color, 0x5a2850, 0.24); }
Color lightTone(Color color) { return mixTone(color, 0xfffbe8, 0.5); }

} // namespace art
