/*
 * Emits ice-blue blobs at a steady rate from a disc of the given radius, and fades them from a
 * quarter opacity to nothing within two seconds.
 */
#include "game/scenes/future/shared/Freeze.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game::future {

void Freeze::init(double blobSize, double radius) {
    using namespace particles;
    constexpr Color ice = 0x5C98EF;
    counter = make<SteadyCounter>(4);
    addInitializers(Image{blob(blobSize, ice)}, Lifetime{1, 2}, Position{EllipseZone{{}, radius, radius}}, Alpha{0});
    addActions(Age{Age::QuadOut}, Fade{0.25, 0});
}

} // namespace game::future
