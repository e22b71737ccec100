#include "devtools/script/FrameDriver.h"

#include "platform/base/Clock.h"
#include "platform/base/Loop.h"
#include "platform/base/workers.h"
#include "platform/display/Clip.h"
#include "platform/net/RoomClient.h"
#include "platform/net/http.h"
#include "platform/paint/Surface.h"

#include <thread>

namespace devtools {

SteppedDriver::SteppedDriver() {
    Clock::hold();
    // Timelines tick on fractions of a second, so every run must start at the same fraction.
    Clock::step(1000 - Clock::milliseconds() % 1000);
    setDeterministicJobs(true);
    paintOnlyWhatIsRead(true);
}

SteppedDriver::~SteppedDriver() {
    paintOnlyWhatIsRead(false);
    setDeterministicJobs(false);
    Clock::release();
}

void SteppedDriver::runFrame() {
    awaitNetwork();
    keepPaceWithRoom();
    Clock::step((frame_ + 1) * 1000 / 60 - frame_ * 1000 / 60);
    ++frame_;
    Loop::pass();
    Clip::playAll();
}

// A request takes no game time, unless its server is too slow to wait for.
void SteppedDriver::awaitNetwork() {
    constexpr int maxMilliseconds = 5000;
    for (int waited = 0; activeHttpExchanges() && !networkStalled_ && waited < maxMilliseconds; ++waited) Loop::idle(1);
    networkStalled_ = activeHttpExchanges() > 0;
}

// A room server and its other players live in real time, so game time must not run ahead of them.
void SteppedDriver::keepPaceWithRoom() {
    if (!RoomClient::anyOpen()) return;
    std::this_thread::sleep_until(lastFrame_ + std::chrono::microseconds(1'000'000 / 60));
    lastFrame_ = std::chrono::steady_clock::now();
}

} // namespace devtools
