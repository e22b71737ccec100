/*
 * Implements ZoneCollider where hit::Zone, only forward-declared in its header, is a complete
 * type.
 */
#include "game/components/hit/colliders.h"

#include "game/components/hit/hits.h"

namespace game {

ZoneCollider::ZoneCollider() = default;
ZoneCollider::~ZoneCollider() = default;

void ZoneCollider::destroy() {
    zones.clear();
    isHit = false;
}

} // namespace game
