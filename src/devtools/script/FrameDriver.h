#pragma once
#include "devtools/devtoolsNamespace.h"

#include <chrono>
#include <cstdint>
#include <string>

namespace devtools {

// Runs the game's frames for a script.
class FrameDriver {
public:
    virtual ~FrameDriver() = default;
    virtual void runFrame() = 0;
    // Announces the line that the script plays next, as "file:number: text".
    virtual void beginLine(const std::string&) {}
};

// Runs 60 frames per second of game time, as fast as possible and without rendering. While it exists the clock is held
// and background jobs are deterministic, so a run depends only on the random seed. While a room server is connected,
// it runs no faster than real time.
class SteppedDriver : public FrameDriver {
public:
    SteppedDriver();
    ~SteppedDriver() override;
    void runFrame() override;

private:
    void awaitNetwork();
    void keepPaceWithRoom();

    std::chrono::steady_clock::time_point lastFrame_;
    int64_t frame_ = 0;
    bool networkStalled_ = false;
};

} // namespace devtools
