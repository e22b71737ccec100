#pragma once
#include "devtools/devtoolsNamespace.h"
#include "platform/display/Container.h"
#include "platform/display/TextField.h"

#include <deque>

namespace devtools {

// Shows how fast the game runs and what it takes, at the top left. A press doubles its size, and halves it again.
class PerformanceMonitor : public Container {
public:
    PerformanceMonitor();
    void destroy(); // and leaves the screen

private:
    void update();
    void closeWindow(); // of measuring, a little more than a second
    void render();

    TextField* text_;
    int fps_ = 0;                        // frames in this window
    int64_t ms_ = 0, lastTimeCheck_ = 0; // of the last frame, of the last window's end
    std::deque<int> fpsVector_;          // of the last minute
    size_t maxMemory_ = 0;

    struct Readout {
        std::string framesPerSecond = "-", averageFPS = "-", msFrame = "-";
        std::string directMemory = "-", directMemoryMax = "-", veryTotalMemory = "-", garbageMemory = "-";
        std::string widthPx = "-", heightPx = "-", nChildren = "-";
    } readout_;
};

} // namespace devtools
