/*
 * Disposes of the hit bitmap and looks up hits by colour.
 */
#include "game/components/hit/BitmapHitArea.h"

namespace game {

void BitmapHitArea::destroy() {
    // Cleared first, so a second call does nothing and colorAt returns zero.
    if (const Ref<Surface> bitmap = std::exchange(bitmapData, nullptr)) bitmap->dispose();
}

const HitData* BitmapHitArea::hitOf(Color color, bool platform) const {
    for (const Ref<HitData>& hit : colorHits)
        if (hit->color == color && hit->platform == platform) return hit;
    return nullptr;
}

} // namespace game
