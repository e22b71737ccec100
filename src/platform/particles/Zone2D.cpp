/*
 * Draws random points from simple shapes and tests whether a point lies in one. Both public
 * methods visit the variant, and overload resolution picks the helper for the shape it holds, so a
 * new shape needs both a `randomIn` and an `isIn` to compile. Discs, rings and ellipses all draw
 * through the sampler for disc sectors.
 */
#include "platform/particles/Zone2D.h"

#include "platform/base/random.h"

#include <numbers>

namespace platform {

namespace {

constexpr double fullTurn = 2 * std::numbers::pi;

Point randomIn(const PointZone& zone) { return zone.point; }
Point randomIn(const LineZone& zone) { return zone.start + (zone.end - zone.start) * randomUnit(); }
Point randomIn(const DiscSectorZone& zone) {
    const double inner = std::max(0.0, zone.innerRadius), outer = std::max(0.0, zone.outerRadius);
    // The square root makes up for outer rings being larger: with radii 0 and 10, a draw of 0.25
    // gives radius 5, which encloses a quarter of the area.
    const double radius = std::sqrt(std::lerp(inner * inner, outer * outer, randomUnit())); // Uniform by area.
    const double angle = std::lerp(zone.minAngle, zone.maxAngle, randomUnit());
    return zone.center + Point{std::cos(angle), std::sin(angle)} * radius;
}
Point randomIn(const DiscZone& zone) {
    return randomIn(DiscSectorZone{zone.center, zone.outerRadius, zone.innerRadius, 0, fullTurn});
}
Point randomIn(const EllipseZone& zone) {
    const Point unit = randomIn(DiscZone{.outerRadius = 1});
    return zone.center + Point{unit.x * zone.radiusX, unit.y * zone.radiusY};
}
Point randomIn(const RectangleZone& zone) {
    return {std::lerp(zone.left, zone.right, randomUnit()), std::lerp(zone.top, zone.bottom, randomUnit())};
}

bool isIn(const PointZone& zone, Point p) { return p == zone.point; }
bool isIn(const LineZone& zone, Point p) {
    // A detour by way of a point on the segment adds no length except by rounding. From (0, 0) to
    // (10, 0), the point (12, 0) adds 12 + 2 − 10 = 4.
    const double detour = (p - zone.start).length() + (zone.end - p).length() - (zone.end - zone.start).length();
    return detour < 1e-9;
}
bool isIn(const DiscZone& zone, Point p) {
    const double distance = (p - zone.center).length();
    return distance >= zone.innerRadius && distance <= zone.outerRadius;
}
bool isIn(const DiscSectorZone& zone, Point p) {
    if (!isIn(DiscZone{zone.center, zone.outerRadius, zone.innerRadius}, p)) return false;
    const double angle = std::atan2(p.y - zone.center.y, p.x - zone.center.x);
    // Wraps the difference into −π to π, since atan2 jumps there. In a sector from 3 to 4, an
    // angle of −2.5 is −6 from the middle, which wraps to 0.28 and lies within 0.5.
    const double fromMiddle = std::remainder(angle - (zone.minAngle + zone.maxAngle) / 2, fullTurn);
    return std::abs(fromMiddle) <= std::abs(zone.maxAngle - zone.minAngle) / 2;
}
bool isIn(const EllipseZone& zone, Point p) {
    return std::hypot((p.x - zone.center.x) / zone.radiusX, (p.y - zone.center.y) / zone.radiusY) <= 1;
}
bool isIn(const RectangleZone& zone, Point p) {
    const auto between = [](double value, double a, double b) {
        return (a <= value && value <= b) || (b <= value && value <= a);
    };
    return between(p.x, zone.left, zone.right) && between(p.y, zone.top, zone.bottom);
}

} // namespace

Point Zone2D::randomPoint() const {
    return std::visit([](const auto& shape) { return randomIn(shape); }, shape_);
}

bool Zone2D::contains(Point point) const {
    return std::visit([point](const auto& shape) { return isIn(shape, point); }, shape_);
}

} // namespace platform
