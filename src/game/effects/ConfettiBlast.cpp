/*
 * Sets up a single blast of pieces that fly up from a small disc, then are slowed and pulled down
 * while they swirl.
 */
#include "game/effects/ConfettiBlast.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

#include <numbers>

namespace game {

void ConfettiBlast::init(std::vector<Color> colors, double size, int count) {
    using namespace particles;
    using std::numbers::pi;
    if (colors.empty()) colors.assign(std::begin(defaultColors), std::end(defaultColors));
    counter = make<BlastCounter>(count);
    // Since y grows downward, angles from -pi to 0 cover the upper half circle, at speeds between
    // 10 and 675.
    addInitializers(Image{confetti(size)}, Position{DiscZone{{0, 0}, 4}},
                    Velocity{DiscSectorZone{{0, 0}, 675, 10, -pi, 0}}, Scale{0.5, 1.5}, Rotation{0, 2 * pi},
                    ColorFromList{std::move(colors)}, Lifetime{12, 30}, Alpha{1});
    addActions(Age{}, particles::Move{}, RotateToDirection{}, Accelerate{0, 320}, LinearDrag{2},
               AntiGravity{100, {100, 100}, 4}, CircularAcceleration{100, 3}, RandomDrift{500, 0});
}

} // namespace game
