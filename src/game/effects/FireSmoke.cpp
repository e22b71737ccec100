/*
 * Emits grey blobs at a random rate, with their starting places and velocities drawn from the
 * caller's zones.
 */
#include "game/effects/FireSmoke.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game {

void FireSmoke::init(double size, const Zone2D& velocityZone, const Zone2D& positionZone) {
    using namespace particles;
    counter = make<RandomCounter>(15, 20);
    addInitializers(Image{blob(size, 0xEEEEEE)}, Position{positionZone}, Velocity{velocityZone}, Alpha{0.8, 1},
                    Scale{0.8, 1}, Lifetime{1, 1.5});
    // The upward pull of 100 makes the smoke rise even if velocityZone gives it no lift.
    addActions(particles::Move{}, Age{Age::QuadOut}, Fade{0.7, 0}, ColorChange{0xFFCC00, 0xEEEEEE},
               Accelerate{0, -100});
}

} // namespace game
