/*
 * Emits 30 droplets a second that shrink to nothing within 0.4 to 0.6 seconds.
 */
#include "game/effects/Fire.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game {

void Fire::init(double size, const RectangleZone& base, Color color) {
    using namespace particles;
    counter = make<SteadyCounter>(30);
    // Both ends use base.top, so the height of the zone has no effect.
    addInitializers(Image{droplet(size, color)}, Position{LineZone{{base.left, base.top}, {base.right, base.top}}},
                    Lifetime{0.4, 0.6}, AbsoluteRotation{1.5});
    addActions(particles::Move{}, Age{Age::TwoWay}, Fade{0.8, 0}, ScaleImage{1, 0});
}

} // namespace game
