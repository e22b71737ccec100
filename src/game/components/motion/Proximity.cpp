#include "game/components/motion/Proximity.h"

#include "platform/base/trace.h"

#include <cmath>

namespace game {

Proximity::Proximity(double threshold, Spatial* hotSpot) : threshold(toInt(threshold)), hotSpot(hotSpot) {
    if (!hotSpot) trace("WARNING: If no hotspot is provided, this Proximity will be ineffective.");
}

bool Proximity::contains(Point place) const {
    if (!hotSpot) return false;
    const Point center = hotSpot->position();
    if (shape == CIRCLE) return std::floor((place - center).length()) <= threshold;
    const double half = threshold / 2.;
    return place.x >= center.x - half && place.x < center.x + half && place.y >= center.y - half &&
           place.y < center.y + half;
}

} // namespace game
