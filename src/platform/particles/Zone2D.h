#pragma once
#include "platform/base/geometry.h"

#include <concepts>
#include <variant>

namespace platform {

struct PointZone {
    Point point;
};
struct LineZone {
    Point start, end;
};
// A disc, or a ring if the inner radius is above 0.
struct DiscZone {
    Point center;
    double outerRadius = 0, innerRadius = 0;
};
// Part of a ring, between two angles in radians. Since y points down, −π to 0 is the upper half.
struct DiscSectorZone {
    Point center;
    double outerRadius = 0, innerRadius = 0, minAngle = 0, maxAngle = 0;
};
struct EllipseZone {
    Point center;
    double radiusX = 0, radiusY = 0;
};
// A rectangle by its edges, which may be crossed.
struct RectangleZone {
    double left = 0, top = 0, right = 0, bottom = 0;

    static RectangleZone of(const Rectangle& r) { return {r.left(), r.top(), r.right(), r.bottom()}; }
};

// A region of the plane, from which particles draw their positions and velocities.
class Zone2D {
    using Shapes = std::variant<PointZone, LineZone, DiscZone, DiscSectorZone, EllipseZone, RectangleZone>;

public:
    Zone2D() = default;
    template <class Shape>
    requires std::constructible_from<Shapes, Shape> Zone2D(const Shape& shape) : shape_(shape) {}

    // Returns a uniformly distributed point of the zone.
    [[nodiscard]] Point randomPoint() const;
    // Tests a point; the zone's edge counts as inside.
    [[nodiscard]] bool contains(Point point) const;

    // Returns the zone's shape for reading or editing, or null if it has another one.
    template <class Shape> Shape* as() { return std::get_if<Shape>(&shape_); }

private:
    Shapes shape_;
};

} // namespace platform
