/*
 * Derives the program's time from a steady clock plus an offset, or from a fixed value while it is
 * held. The date is a movable starting point added to that time, so setDate doesn't disturb
 * timers.
 */
#include "platform/base/Clock.h"

#include <chrono>

namespace platform {

namespace {
int64_t realTime() {
    using namespace std::chrono;
    static const auto start = steady_clock::now();
    return duration_cast<milliseconds>(steady_clock::now() - start).count();
}
int64_t& startDate() {
    using namespace std::chrono;
    static int64_t date = duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count() - realTime();
    return date;
}
int64_t offset = 0; // The offset from real time that stepping has built up.
// Negative while the clock runs freely.
int64_t heldAt = -1;
} // namespace

int64_t Clock::milliseconds() { return heldAt >= 0 ? heldAt : realTime() + offset; }

int64_t Clock::sinceEpoch() { return startDate() + milliseconds(); }
void Clock::setDate(int64_t sinceEpoch) { startDate() = sinceEpoch - milliseconds(); }

void Clock::hold() { heldAt = milliseconds(); }
void Clock::step(int64_t milliseconds) { (heldAt >= 0 ? heldAt : offset) += milliseconds; }
void Clock::release() {
    if (heldAt < 0) return;
    // Held at 5200 and released at a real time of 9000, the offset becomes -3800, so time goes on
    // from 5200.
    offset = heldAt - realTime();
    heldAt = -1;
}

} // namespace platform
