/*
 * Turns timestamps and byte counts into latency, speed and progress. start(), open(), update() and
 * done() are meant to follow one another, as each measures from times stored by the earlier ones.
 */
#include "org/fetchwell/LoaderStats.h"

#include "platform/base/Clock.h"

#include <algorithm>

namespace fetchwell {

using platform::Clock;

void LoaderStats::start() {
    started_ = Clock::milliseconds();
    // Leaves bytesTotal alone, so an estimate set through WEIGHT survives the start.
    latency = speed = averageSpeed = progress = totalTime = 0;
}

void LoaderStats::open() {
    opened_ = Clock::milliseconds();
    // Openings after 100 and 300 ms give a latency of 100, then 400 / 2 = 200.
    totalLatency_ += static_cast<double>(opened_ - started_);
    latency = totalLatency_ / ++opens_;
    update(0, 0);
}

void LoaderStats::update(double loaded, double total) {
    bytesTotal = total;
    if (loaded <= 0) return;
    const double gained = std::max(0.0, loaded - bytesLoaded); // A retry starts again from 0.
    bytesLoaded = loaded;
    progress = total > 0 ? loaded / total * 100 : 0;

    const int64_t now = Clock::milliseconds();
    const auto perSecond = [now](double bytes, int64_t since) {
        // For example, 2048 bytes in 500 ms are 2 / 0.5 = 4 kilobytes per second. Without elapsed
        // time the result is 0, which avoids a division by zero.
        return now > since ? bytes / 1024 / (static_cast<double>(now - since) / 1000) : 0;
    };
    if (now <= updated_) return;
    // Measures from the opening if the last update belongs to an earlier attempt.
    speed = perSecond(gained, std::max(updated_, opened_));
    averageSpeed = perSecond(loaded, opened_);
    updated_ = now;
}

void LoaderStats::done() {
    update(bytesTotal, bytesTotal);
    totalTime = static_cast<double>(Clock::milliseconds() - started_);
}

} // namespace fetchwell
