#pragma once
#include "engine/engineNamespace.h"
#include "platform/net/Probe.h"

namespace engine {

// Knows whether a host can be reached, and how much of the time it could. While it answers, it is asked only when the
// device has another network; else every so often, after some minutes less often.
class NetworkMonitor : public Object {
public:
    static constexpr int64_t SHORT_POLL = 10'000, LONG_POLL = 300'000; // milliseconds

    Signal<bool> statusUpdate; // after each look

    void init(const std::string& address);
    void start() { probe_->start(); }
    void stop() { probe_->stop(); }

    bool networkAvailable() const { return available_; }
    void networkDisconnected(); // somebody's request has failed
    double networkUptimePercentage() const;

private:
    void look(bool available);
    void note(bool available);
    void pollSoon();

    struct Change {
        bool up;
        int64_t time;
    };
    std::vector<Change> changes_;
    Ref<Probe> probe_;
    Ref<Timer> patience_;
    bool available_ = false;
};
using INetworkMonitor = NetworkMonitor; // as the device's services name it

} // namespace engine
