/*
 * Sets up faint puffs that start near the mouth, grow and fade out as they age, and turn with the
 * followed Spatial.
 */
#include "game/effects/Breath.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game {

void Breath::init(Spatial* followed, int offset) {
    using namespace particles;
    counter = make<RandomCounter>(6, 12);
    // An offset of 20 starts them between x 14 and 26.
    addInitializers(Image{dot(3)}, Position{LineZone{{offset - 6., 2}, {offset + 6., -2}}},
                    Velocity{LineZone{{-10, 10}, {-20, 20}}}, Scale{0.6, 1}, Alpha{0.3, 0.4}, Lifetime{1, 1.4});
    addActions(Age{Age::QuadOut}, particles::Move{}, RandomDrift{10, 10}, AntiGravity{10, {0, 0}}, ScaleImage{1, 1.75},
               Fade{0.4, 0}, Accelerate{0, -40});
    turnWith(followed);
}

} // namespace game
