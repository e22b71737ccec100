/*
 * Emits a sparse, random stream of short-lived blobs that fly up and to the left, or to the right
 * when the followed character is mirrored.
 */
#include "game/effects/Dust.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game {

void Dust::init(Spatial* followed) {
    using namespace particles;
    counter = make<RandomCounter>(10, 30);
    addInitializers(Image{blob(5)}, Position{EllipseZone{{0, 0}, 50, 5}}, Velocity{LineZone{{-20, -10}, {-40, -30}}},
                    Scale{0.8, 1.2}, Alpha{0, 0.2}, Lifetime{1, 1.1});
    addActions(Age{Age::QuadOut}, particles::Move{}, RandomDrift{100, 100}, ScaleImage{0.7, 1.5}, Fade{0.2, 0},
               Accelerate{2, 5});
    // This comes last because mirroring edits the velocity line and acceleration added above.
    turnWith(followed);
}

} // namespace game
