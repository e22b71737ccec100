/*
 * Drops long, pale streaks from a thin strip above the area and removes them once they are well
 * outside it.
 */
#include "game/effects/HeavyRain.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game {

void HeavyRain::init(ParticleCounter* drops, const Rectangle& area) {
    using namespace particles;
    // Drops move left as they fall, so the strip overshoots on the right: an 800 wide area at 0
    // gets 0 to 1200.
    const RectangleZone sky{area.left(), area.top(), area.right() + area.width / 2, 1};
    const RectangleZone limits{area.left() - area.width, area.top() - area.height, 2 * area.right(), 2 * area.bottom()};
    counter = drops;
    addInitializers(Image{line(100, 0xCCCCCC)}, Position{sky}, Velocity{LineZone{{-800, 1700}, {-1100, 2000}}},
                    Scale{0.75, 1}, Alpha{0.3});
    addActions(RotateToDirection{}, particles::Move{}, DeathZone{limits, DeathZone::SafeInside});
}

} // namespace game
