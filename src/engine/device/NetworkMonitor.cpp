/*
 * Records the results of a probe and decides how often it runs. Success stops the polling; failure
 * starts it at the short interval, and a timer later switches to the long one. Call init() before
 * anything else that uses the probe.
 */
#include "engine/device/NetworkMonitor.h"

#include "platform/base/Clock.h"
#include "platform/base/trace.h"

#include <cmath>

namespace engine {

void NetworkMonitor::init(const std::string& address) {
    trace("NetworkMonitor :: {}", address);
    changes_.clear();
    probe_ = make<Probe>(address);
    probe_->reported.add(this, &NetworkMonitor::checked);
}

void NetworkMonitor::checked(bool available) {
    record(available);
    if (available) {
        probe_->setInterval(0);
        // Otherwise the pending timer would turn polling on again for a reachable host.
        if (backOff_) backOff_->cancel();
    } else if (probe_->interval() == 0) pollSoon();
    statusUpdate.dispatch(available);
}

void NetworkMonitor::record(bool available) {
    if (changes_.empty() || changes_.back().up != available) changes_.push_back({available, Clock::milliseconds()});
    available_ = available;
}

void NetworkMonitor::pollSoon() {
    probe_->setInterval(SHORT_POLL);
    backOff_ = after(LONG_POLL / 1000.0, {this, [this] { probe_->setInterval(LONG_POLL); }});
}

void NetworkMonitor::networkDisconnected() {
    if (probe_->interval() != 0) return;
    const bool wasAvailable = available_;
    record(false);
    pollSoon();
    if (wasAvailable) statusUpdate.dispatch(false);
}

// Subtracts the periods of failure from the clock's time, so time before the first check counts as
// up. At 100,000 ms, with one failure from 20,000 to 30,000, the result is 90.
double NetworkMonitor::networkUptimePercentage() const {
    if (changes_.size() < 2) return available_ ? 100 : 0;
    const int64_t now = Clock::milliseconds();
    int64_t up = now;
    for (size_t i = 0; i < changes_.size(); ++i)
        if (!changes_[i].up) up -= (i + 1 < changes_.size() ? changes_[i + 1].time : now) - changes_[i].time;
    return std::floor(100.0 * static_cast<double>(up) / static_cast<double>(now));
}

} // namespace engine
