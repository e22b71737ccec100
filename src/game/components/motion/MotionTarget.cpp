/*
 * Switches between a fixed point and a followed Spatial; whichever was set last applies.
 */
#include "game/components/motion/MotionTarget.h"

#include <cmath>

namespace game {

void MotionTarget::setTarget(Point position) {
    useSpatial = false;
    // Each axis is checked alone, so {NaN, 50} changes only y.
    if (std::isfinite(position.x)) point_.x = position.x;
    if (std::isfinite(position.y)) point_.y = position.y;
}

void MotionTarget::setTargetSpatial(Spatial* spatial) {
    targetSpatial = spatial;
    useSpatial = spatial;
}

} // namespace game
