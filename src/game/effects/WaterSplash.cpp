/*
 * Throws a single blast of dots up in four jets, two steep and two shallow, with the scale
 * widening the speeds, the source ring and the lifetimes together.
 */
#include "game/effects/WaterSplash.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game {

void WaterSplash::init(double scale, Color color1, Color color2, int count, double dotRadius) {
    using namespace particles;
    if (color1 == 0) color1 = 0x9966CCFF;
    // This must follow the default for color1, so that two zeros give one colour.
    if (color2 == 0) color2 = color1;
    const auto jet = [scale](double x, double y) { return Velocity{PointZone{{x * scale, y * scale}}}; };
    // A scale of 1.3 gives 23 drops, from 23.4.
    counter = make<BlastCounter>(count ? count : std::trunc(18 * scale));
    addInitializers(Image{dot(dotRadius)}, Position{DiscZone{{0, 0}, 25 * scale, 10 * scale}},
                    Choice{{jet(80, -150), jet(-80, -150), jet(-30, -300), jet(30, -300)}}, Scale{0.25, 1},
                    ColorBetween{color1, color2}, Lifetime{1.2 * scale, 1.5 * scale});
    addActions(Age{Age::QuadIn}, Fade{0.8, 0.1}, TargetScale{0, 1}, RandomDrift{150 * scale, 0}, Accelerate{0, 600},
               particles::Move{});
}

} // namespace game
