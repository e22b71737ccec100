#pragma once
#include "platform/base/Signal.h"
#include "vessa/vessaNamespace.h"

#include <limits>

namespace vessa {

// Tells its listeners the seconds since the last frame:
//
//     ticks->add(engine, &Engine::update);
class FrameTickProvider : public Object, public Signal<double> {
public:
    explicit FrameTickProvider(double maximumFrameTime = std::numeric_limits<double>::max());

    void start();
    void stop();
    bool playing() const { return playing_; }

    double maximumFrameTime; // a longer frame counts as this long
    double timeAdjustment = 1;

private:
    void tick();

    int64_t previous_ = 0;
    bool playing_ = false;
};

} // namespace vessa
