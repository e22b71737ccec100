#pragma once
#include "game/systems/hit/HitSystem.h"

// The geometry that platforms and rebound platforms share.

namespace game {

// A clip platform as one motion step sees it.
struct PlatformPose {
    const hit::Ground& ground;
    const HitShape& shape;
    const Spatial& spatial;
    const Motion* motion;

    template <class Entry>
    explicit PlatformPose(const Entry& entry)
        : ground(*entry.node->hit), shape(entry), spatial(*entry.node->spatial), motion(entry.node->motion) {}

    Point position() const { return motion ? positionOf(*motion) : spatial.position(); }
    double rotation() const; // In degrees.
    // Returns the height of the surface at x. `foldAngle` keeps the slope of a hit rectangle within 45 degrees.
    double surfaceAt(double x, bool foldAngle = false) const;
};

// Returns whether the feet are inside the platform, or passed through it in a fall of `drop` pixels.
template <class Entry> bool touchesPlatform(const Entry& platform, Point feet, double drop) {
    constexpr double spacing = 8; // No platform that is thicker than this can lie between two samples.
    const auto inside = [&](Point point) {
        const std::optional<Rectangle>& rectangle = platform.node->hit->hitRect;
        if (!rectangle) return platform.contains(point);
        return platform.node->motion && rectangle->contains(point - positionOf(*platform.node->motion));
    };
    if (inside(feet)) return true;
    const bool beside = feet.x < platform.box.left() || feet.x > platform.box.right();
    if ((beside && !platform.node->hit->hitRect) || !std::isfinite(drop)) return false;
    for (double rise = spacing; rise < drop; rise += spacing)
        if (inside({feet.x, feet.y - rise})) return true;
    return false;
}

} // namespace game
