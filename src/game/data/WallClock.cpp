/*
 * Keeps its interval in milliseconds, but hands it to the loop in seconds.
 */
#include "game/data/WallClock.h"

#include "platform/base/Clock.h"

namespace game {

WallClock::WallClock(double seconds) : interval_(seconds * 1000), createdAt_(Clock::sinceEpoch()) { start(); }

void WallClock::setInterval(double milliseconds) {
    interval_ = milliseconds;
    start();
}

// Restarts and new intervals leave the age alone.
int64_t WallClock::age() const { return Clock::sinceEpoch() - createdAt_; }

void WallClock::start() {
    // Cancels the old timer before it is replaced.
    stop();
    timer_ = every(interval_ / 1000, {this, [this] { chime.dispatch(); }});
}

void WallClock::stop() {
    if (timer_) timer_->cancel();
    timer_ = nullptr;
}

} // namespace game
