#include "game/components/motion/Proximity.h"

#include "platform/base/trace.h"

#include <cmath>

namespace game {

Proximity::Proximity(double threshold, Spatial* hotSpot) : threshold(toInt(threshold)), hotSpot(hotSpot) {
    if (!hotSpot) trace("WARNING: If no hotspot is provided, this Proximity will be ineffective.");
}

bool Proximity::contains(Point position) const {
    if (!hotSpot) return false;
    const Point center = hotSpot->position();
    if (shape == CIRCLE) return std::floor((position - center).length()) <= threshold;
    const double half = threshold / 2.;
    return position.x >= center.x - half && position.x < center.x + half && position.y >= center.y - half &&
           position.y < center.y + half;
}

} // namespace game
