#pragma once
#include "game/data/scene/hit/HitData.h"
#include "platform/display/Container.h"
#include "platform/paint/Surface.h"

#include <cmath>
#include <numbers>

namespace game {

// Makes an entity a colour hit: its shape is wherever the hit bitmap has this colour.
class BitmapHit : public Component {
public:
    Ref<HitDataComponent> data;
    Color color = 0;
};

// The scene's hit bitmap: the art in which each colour hit is painted, rasterised once without anti-aliasing.
class BitmapHitArea : public Component {
public:
    explicit BitmapHitArea(Ref<Surface> bitmapData) : bitmapData(std::move(bitmapData)) {}
    void destroy() override;

    Ref<Surface> bitmapData;
    double scale = 1;      // The pixels per scene unit.
    Point offset;          // The pixel of the scene's origin.
    Weak<Container> layer; // The hit layer, whose coordinates are the scene's.

    std::vector<Ref<HitData>> colorHits; // Every hit that has a colour.
    uint32_t wrapX = 0;                  // The horizontal period, or zero.

    double hitTestRadius = 10; // The radius of the ring on which a slope is measured.
    double hitTestRadialSteps = 48;

    // Returns the RGB value at a scene position, or zero outside the bitmap.
    Color colorAt(Point position) const {
        const double x = position.x * scale + offset.x, y = position.y * scale + offset.y;
        const bool inside = bitmapData && x > -1 && y > -1 && x < bitmapData->width() && y < bitmapData->height();
        return inside ? bitmapData->pixel(static_cast<int>(x), static_cast<int>(y)) : 0;
    }
    // Returns the hit with that colour among the platform colours, or among the others. It may be null.
    const HitData* hitOf(Color color, bool platform) const;
    // Returns the longest way that can lie inside the bitmap, in scene units.
    double extent() const { return bitmapData ? (bitmapData->width() + bitmapData->height()) / scale : 0; }
    double fold(double x) const { return wrapX ? x - std::floor(x / wrapX) * wrapX : x; }

    // Returns the slope at a point, in radians: the direction of the chord between the first two points at which a ring
    // around it crosses the border of the colours that `isSolid` accepts.
    template <class F> double slopeAt(Point center, F isSolid) const {
        constexpr double fullTurn = 2 * std::numbers::pi;
        bool solid = isSolid(colorAt(center + Point{hitTestRadius, 0}));
        Point crossings[2];
        int count = 0;
        for (double angle = 0; angle < fullTurn && count < 2;) {
            angle += fullTurn / hitTestRadialSteps;
            const Point sample = center + Point{std::cos(angle), std::sin(angle)} * hitTestRadius;
            if (isSolid(colorAt(sample)) == solid) continue;
            solid = !solid;
            crossings[count++] = sample;
        }
        return std::atan2(crossings[1].y - crossings[0].y, crossings[1].x - crossings[0].x);
    }
};

} // namespace game
