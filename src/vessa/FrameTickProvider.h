#pragma once
#include "platform/base/Signal.h"
#include "vessa/vessaNamespace.h"

#include <limits>

namespace vessa {

// Dispatches the seconds since the last frame, once per frame:
//
//     ticks->add(engine, &Engine::update);
class FrameTickProvider : public Object, public Signal<double> {
public:
    explicit FrameTickProvider(double maximumFrameTime = std::numeric_limits<double>::max());

    void start();
    void stop();
    bool playing() const { return playing_; }

    double maximumFrameTime; // Longer frames are clamped to this.
    double timeAdjustment = 1;

private:
    void tick();

    int64_t previous_ = 0;
    bool playing_ = false;
};

} // namespace vessa
