/*
 * Turns the frame loop's ticks into a signal that carries elapsed seconds, measured from start()
 * or the previous tick.
 */
#include "vessa/FrameTickProvider.h"

#include "platform/base/Clock.h"
#include "platform/base/Loop.h"

#include <algorithm>

namespace vessa {

FrameTickProvider::FrameTickProvider(double longest) : maximumFrameTime(longest) {}

void FrameTickProvider::start() {
    previous_ = Clock::milliseconds();
    playing_ = true;
    Loop::frame().add(this, &FrameTickProvider::tick);
}

void FrameTickProvider::stop() {
    playing_ = false;
    Loop::frame().remove(this, &FrameTickProvider::tick);
}

void FrameTickProvider::tick() {
    const int64_t now = Clock::milliseconds();
    const double elapsed = static_cast<double>(now - std::exchange(previous_, now)) / 1000;
    // Clamping comes before scaling: with a maximum of 0.1 and an adjustment of 0.5, a gap of 250
    // ms dispatches 0.05.
    dispatch(std::min(elapsed, maximumFrameTime) * timeAdjustment);
}

} // namespace vessa
