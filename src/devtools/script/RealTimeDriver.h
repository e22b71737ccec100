#pragma once
#include "devtools/script/FrameDriver.h"
#include "devtools/script/FrameMeter.h"
#include "engine/ShellApi.h"
#include "platform/input/Window.h"

#include <optional>

namespace devtools {

// Runs frames in a window at their normal pace, and measures them. A frame's work is all that the game thread does from
// one frame to the next: input, update, rendering, presenting, and the results of loads that arrive while it waits. A
// scene change lasts from the frame that removes the old scene until the new one is ready and has been drawn.
class RealTimeDriver : public FrameDriver {
public:
    RealTimeDriver(Window& window, ShellApi* shellApi) : window_(window), shellApi_(shellApi) {}
    void runFrame() override;
    void beginLine(const std::string& line) override;

    std::string report() const { return meter_.report(); }

private:
    using Time = FrameMeter::Time;
    void record(Time awake, Time end, Time work);

    Window& window_;
    Ref<ShellApi> shellApi_;
    FrameMeter meter_;
    std::string line_;
    Time frameStart_ = Time::now();
    std::optional<Time> loadingSince_;
};

} // namespace devtools
