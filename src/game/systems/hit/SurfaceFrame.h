#pragma once
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"

#include <cmath>
#include <numbers>

namespace game {

// The coordinate frame of a sloped surface: x runs along it, and y into it.
class SurfaceFrame {
public:
    explicit SurfaceFrame(double radians) : cos_(std::cos(radians)), sin_(std::sin(radians)) {}
    static SurfaceFrame ofDegrees(double degrees) { return SurfaceFrame(degrees * std::numbers::pi / 180); }

    Point toLocal(Point v) const { return {cos_ * v.x + sin_ * v.y, cos_ * v.y - sin_ * v.x}; }
    Point toScene(Point v) const { return {cos_ * v.x - sin_ * v.y, cos_ * v.y + sin_ * v.x}; }

    // Multiplies the normal component of a velocity by the factor, and keeps the tangential one.
    Point scaleNormal(Point velocity, double factor) const {
        const Point local = toLocal(velocity);
        return toScene({local.x, local.y * factor});
    }

private:
    double cos_, sin_;
};

} // namespace game
