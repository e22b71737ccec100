/*
 * Sets up the preset's emitter: a dot rises at 100 against a pull of 200, so it turns after half a
 * second and then falls for one more.
 */
#include "game/scenes/examples/particlesExample/particles/ParticleExample1.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game::examples {

void ParticleExample1::init() {
    using namespace particles;
    counter = make<SteadyCounter>(4);
    addInitializers(Image{dot(2)}, Velocity{PointZone{{-50, -100}}}, Lifetime{1.5});
    addActions(Age{}, particles::Move{}, Accelerate{0, 200});
}

} // namespace game::examples
