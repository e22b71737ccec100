/*
 * Keeps a layer's scrolling values and copies them to a Motion to create or start it; stopping
 * zeroes the Motion but not the values kept here.
 */
#include "game/components/motion/MotionWrap.h"

#include "platform/display/DisplayObject.h"

namespace game {

MotionWrap::MotionWrap(const DisplayObject* layer, bool align, std::string subGroup, double motionRate, bool autoStart)
    : autoStart(autoStart), motionRate(motionRate), subGroup(std::move(subGroup)), align(align) {
    if (layer) x = layer->x(), y = layer->y();
}

void MotionWrap::createMotion(Motion& motion) {
    if (!autoStart) motion.pause = true;
    copyTo(motion);
    // The velocity must be set before this. Any horizontal part selects X_AXIS, even in a
    // diagonal; {0, -50} and {0, 0} both give Y_AXIS.
    axis = velocity.x != 0 ? X_AXIS : Y_AXIS;
}

void MotionWrap::startMotion(Motion& motion) const {
    motion.pause = false;
    copyTo(motion);
}

void MotionWrap::stopMotion(Motion& motion) {
    motion.velocity = motion.minVelocity = motion.maxVelocity = motion.acceleration = {};
}

void MotionWrap::copyTo(Motion& motion) const {
    motion.velocity = velocity;
    motion.minVelocity = minVelocity;
    motion.maxVelocity = maxVelocity;
    motion.acceleration = acceleration;
}

} // namespace game
