/*
 * Sets up drops that start within a 2 by 2 square at the area's corner. They fall at 300 to 400
 * and share one sideways speed.
 */
#include "game/effects/Drip.h"

#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game {

void Drip::init(ParticleCounter* drops, double size, Color color, const Rectangle& area, double speedX) {
    using namespace particles;
    counter = drops;
    addInitializers(Image{droplet(size, color)}, Position{RectangleZone::of({area.x, area.y, 2, 2})},
                    Velocity{LineZone{{speedX, 300}, {speedX, 400}}}, AbsoluteRotation{1.5});
    addActions(particles::Move{}, DeathZone{RectangleZone::of(area), DeathZone::SafeInside});
}

} // namespace game
