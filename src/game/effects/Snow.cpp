/*
 * Fills an area with small dots that sink and wander, at the pace of the caller's counter.
 */
#include "game/effects/Snow.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game {

void Snow::init(ParticleCounter* flakes, const Rectangle& area) {
    using namespace particles;
    const RectangleZone zone = RectangleZone::of(area);
    counter = flakes;
    addInitializers(Image{radialDot(3)}, Velocity{PointZone{{0, 60}}}, Scale{0.5, 1.5}, Position{zone});
    // No Lifetime is set, so leaving the zone is what ends a flake.
    addActions(particles::Move{}, RandomDrift{400, 200}, RotateToDirection{}, Accelerate{0, 50},
               DeathZone{zone, DeathZone::SafeInside});
}

} // namespace game
