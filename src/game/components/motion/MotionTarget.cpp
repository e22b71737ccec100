#include "game/components/motion/MotionTarget.h"

#include <cmath>

namespace game {

void MotionTarget::setTarget(Point place) {
    useSpatial = false;
    if (std::isfinite(place.x)) point_.x = place.x;
    if (std::isfinite(place.y)) point_.y = place.y;
}

void MotionTarget::setTargetSpatial(Spatial* spatial) {
    targetSpatial = spatial;
    useSpatial = spatial;
}

} // namespace game
