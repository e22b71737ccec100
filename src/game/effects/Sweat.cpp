/*
 * Sprays small drops upwards from a flat ellipse, and lets them fall and fade.
 */
#include "game/effects/Sweat.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game {

void Sweat::init() {
    using namespace particles;
    counter = make<RandomCounter>(10, 20);
    addInitializers(Image{dot(3)}, Position{EllipseZone{{-15, -15}, 50, 5}}, Velocity{LineZone{{-60, -80}, {60, -140}}},
                    Lifetime{1.2, 1.5});
    // Rising at 80 to 140, drops turn after 0.4 to 0.7 seconds.
    addActions(Age{Age::QuadIn}, RandomDrift{10, 0}, Accelerate{0, 200}, Fade{0.5, 0}, particles::Move{});
}

} // namespace game
