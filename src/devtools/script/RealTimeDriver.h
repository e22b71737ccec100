#pragma once
#include "devtools/script/FrameDriver.h"
#include "engine/ShellApi.h"
#include "platform/input/Window.h"

#include <chrono>
#include <optional>

namespace devtools {

// Runs frames in a window at their normal pace, and measures them.
class RealTimeDriver : public FrameDriver {
public:
    RealTimeDriver(Window& window, ShellApi* shellApi) : window_(window), shellApi_(shellApi) {}
    void runFrame() override;

    // Returns the work per frame (update and rendering, outside scene changes), the time from the removal of each scene
    // until the next one was ready, and the peak memory.
    std::string report() const;

private:
    using Time = std::chrono::steady_clock;
    void record(Time::time_point frameStart);

    Window& window_;
    Ref<ShellApi> shellApi_;
    std::vector<double> frameTimes_; // In milliseconds.
    std::optional<Time::time_point> loadingSince_;
    std::string sceneChanges_;
};

} // namespace devtools
