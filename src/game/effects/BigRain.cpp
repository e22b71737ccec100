/*
 * Sets up streaks that start anywhere in the area, turn along their flight and die once they are
 * outside it.
 */
#include "game/effects/BigRain.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game {

void BigRain::init(ParticleCounter* drops, const Rectangle& area) {
    using namespace particles;
    const RectangleZone zone = RectangleZone::of(area);
    counter = drops;
    // The fall leans left, from 400 sideways per 700 down.
    addInitializers(Image{line(75, 0x8888FF)}, Position{zone}, Velocity{LineZone{{-400, 700}, {-600, 1000}}},
                    Scale{1.5, 2}, Alpha{0.75});
    addActions(RotateToDirection{}, particles::Move{}, DeathZone{zone, DeathZone::SafeInside});
}

} // namespace game
