#pragma once
#include "engine/engineNamespace.h"
#include "platform/net/Probe.h"

namespace engine {

// Tracks whether a host is reachable, and its uptime. A reachable host is checked again only on a network change. An
// unreachable one is polled, after some minutes at a lower rate.
class NetworkMonitor : public Object {
public:
    static constexpr int64_t SHORT_POLL = 10'000, LONG_POLL = 300'000; // milliseconds

    Signal<bool> statusUpdate; // Dispatched after each check.

    void init(const std::string& address);
    void start() { probe_->start(); }
    void stop() { probe_->stop(); }

    bool networkAvailable() const { return available_; }
    void networkDisconnected(); // Reports that a request has failed, which starts polling.
    double networkUptimePercentage() const;

private:
    void checked(bool available);
    void record(bool available);
    void pollSoon();

    struct Change {
        bool up;
        int64_t time;
    };
    std::vector<Change> changes_;
    Ref<Probe> probe_;
    Ref<Timer> backOff_;
    bool available_ = false;
};
using INetworkMonitor = NetworkMonitor; // The name under which IPlatform provides it.

} // namespace engine
