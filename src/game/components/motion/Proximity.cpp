/*
 * Tests whether a point lies in a zone, or in a circle or square centred on the hot spot.
 */
#include "game/components/motion/Proximity.h"

#include "platform/base/trace.h"

#include <cmath>

namespace game {

Proximity::Proximity(double threshold, Spatial* hotSpot) : threshold(toInt(threshold)), hotSpot(hotSpot) {
    if (!hotSpot)
        trace("WARNING: If no hotspot is provided, this Proximity will be ineffective until its circle and square "
              "flags are cleared and a Zone2D is specified.");
}

bool Proximity::contains(Point position) const {
    if (shape == ZONE) return zone2D && zone2D->contains(position);
    if (!hotSpot) return false;
    const Point center = hotSpot->position();
    // Rounding down lets a distance of 50.9 count as inside a threshold of 50.
    if (shape == CIRCLE) return std::floor((position - center).length()) <= threshold;
    const double half = threshold / 2.;
    // The far edges are excluded: a threshold of 50 around x 100 covers 75 up to, but not
    // including, 125.
    return position.x >= center.x - half && position.x < center.x + half && position.y >= center.y - half &&
           position.y < center.y + half;
}

} // namespace game
