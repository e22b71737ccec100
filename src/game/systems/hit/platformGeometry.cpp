/*
 * Works out the tilt of a platform and the height of its surface at a given x. A hit rectangle is
 * placed at the platform's own position; otherwise the art's origin and rotation define the line.
 */
#include "game/systems/hit/platformGeometry.h"

namespace game {

double PlatformPose::rotation() const {
    const double degrees = motion ? motion->rotation : spatial.rotation;
    return std::isnan(degrees) ? shape.art->rotation() : degrees;
}

double PlatformPose::surfaceAt(double x, bool foldAngle) const {
    constexpr double topShare = 0.9; // Feet sink a little into the art, so that they stay inside its shape.
    const auto rise = [](double run, double degrees) { return run * std::tan(degrees * std::numbers::pi / 180); };

    if (const std::optional<Rectangle>& rectangle = ground.hitRect) {
        double degrees = rotation();
        // A box turned by 80 degrees has a side sloping at -10, which is the one to stand on.
        if (foldAngle && std::abs(degrees) > 45) degrees = std::remainder(degrees, 90);
        const double level = ground.top ? topShare * rectangle->top() : rectangle->center().y;
        return position().y + level + rise(x - position().x, degrees);
    }
    const double level = ground.top ? topShare * shape.art->localBounds().box().top() : 0;
    return shape.origin.y + level + rise(x - shape.origin.x, shape.art->rotation());
}

} // namespace game
