/*
 * Holds the scrolling values of an obstacle and hands them to a Motion, and ties its activity to a
 * named event.
 */
#include "game/components/motion/Looper.h"

#include "game/components/Emitter.h"

namespace game {

Looper::Looper(double visualWidth, double visualHeight, bool isSegment, bool alwaysOn, std::string type)
    : visualWidth(visualWidth),
      visualHeight(visualHeight),
      type(std::move(type)),
      isSegment(isSegment),
      alwaysOn(alwaysOn) {}

// Defined here because Emitter is only forward-declared in the header, while `emitters` holds
// references to it.
Looper::~Looper() = default;

void Looper::setEvent(std::string event) {
    if (event.empty()) return;
    event_ = std::move(event);
    inactive = true;
}

void Looper::startMotion(Motion& motion) const {
    motion.velocity = velocity;
    motion.minVelocity = minVelocity;
    motion.maxVelocity = maxVelocity;
    motion.acceleration = acceleration;
}

} // namespace game
