/*
 * Emits one dot a second until setRate changes that, which works because the counter is a
 * SteadyCounter.
 */
#include "game/effects/Steam.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game {

void Steam::init(int direction) {
    using namespace particles;
    counter = make<SteadyCounter>(1);
    addInitializers(Image{dot(8)}, Position{LineZone{{-15, -5}, {15, 5}}}, Velocity{PointZone{{75. * direction, -75}}},
                    Scale{0.5, 1}, Lifetime{1.2, 1.5});
    // The pull of 200 stops the rise of 75 after about 0.375 seconds.
    addActions(Age{}, particles::Move{}, Accelerate{0, 200});
}

} // namespace game
