/*
 * Sets up a steady fall of boulders that start at random places in the drop area, with varied
 * drift, size and spin, and speed up under gravity.
 */
#include "game/scenes/tropical/myBodyInt/BoulderEmitter.h"

#include "game/util/MotionUtils.h"
#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game::tropical {

void BoulderEmitter::init(Ref<ParticleImage> boulder, double perSecond, const Rectangle& dropArea) {
    using namespace particles;
    constexpr double reach = 3000; // Far enough to fall out of the scene.
    // A drop area 400 wide at x 100 gives a zone from -2900 to 3500. A boulder that leaves it is
    // removed, so they do not pile up.
    const Rectangle inSight{dropArea.x - reach, dropArea.y, dropArea.width + 2 * reach, reach};
    counter = make<SteadyCounter>(perSecond);
    addInitializers(Image{std::move(boulder)}, Position{RectangleZone::of(dropArea)},
                    Velocity{LineZone{{-100, 0}, {100, 0}}}, Scale{0.75, 1.25}, RotationSpeed{-6, 6});
    addActions(Accelerate{0, MotionUtils::GRAVITY}, Rotate{}, particles::Move{},
               DeathZone{RectangleZone::of(inSight), DeathZone::SafeInside});
}

} // namespace game::tropical
