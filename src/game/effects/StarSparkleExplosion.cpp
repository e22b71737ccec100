/*
 * Throws 30 stars at once in random directions, at speeds up to 200.
 */
#include "game/effects/StarSparkleExplosion.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game {

void StarSparkleExplosion::init() {
    using namespace particles;
    counter = make<BlastCounter>(30);
    addInitializers(Image{star(15)}, Velocity{DiscZone{{0, 0}, 200}}, Lifetime{2}, ColorBetween{0xFFFFFF});
    // Over two seconds the pull adds 200 to the downward speed.
    addActions(Age{}, particles::Move{}, Accelerate{0, 100}, Fade{1, 0}, RandomDrift{5, 5}, ScaleAll{2, 0});
}

} // namespace game
