/*
 * Loads spring settings from data and keeps the two rotation modes exclusive.
 */
#include "game/components/motion/Spring.h"

#include "game/data/motion/SpringData.h"

namespace game {

void Spring::applyData(const SpringData& data) {
    setRotateByVelocity(data.rotateByVelocity);
    // This comes second, so the leader mode wins if the data turns on both.
    setRotateByLeader(data.rotateByLeader);
    offsetX = data.offsetX;
    offsetY = data.offsetY;
    // Values of 0 or less keep the current constants, whereas the offsets above are always
    // replaced.
    if (data.spring > 0) spring = data.spring;
    if (data.damp > 0) damp = data.damp;
    if (data.rotateRatio > 0) rotateRatio = data.rotateRatio;
}

void Spring::setRotateByVelocity(bool on) {
    rotateByVelocity_ = on;
    if (on) rotateByLeader_ = false;
}

void Spring::setRotateByLeader(bool on) {
    rotateByLeader_ = on;
    if (on) rotateByVelocity_ = false;
}

} // namespace game
