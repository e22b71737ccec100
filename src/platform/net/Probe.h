#pragma once
#include "platform/base/Loop.h"
#include "platform/net/http.h"

namespace platform {

// Finds out whether an address can be reached: at its start, whenever the system has another network, and every so
// often while an interval is set.
class Probe : public Object {
public:
    explicit Probe(std::string address) : address_(std::move(address)) {}

    Signal<bool> reported; // after each look
    bool available() const { return available_; }

    void start();
    void stop();
    int64_t interval() const { return interval_; }
    void setInterval(int64_t milliseconds); // 0: none

private:
    void look();
    void lookAnew();
    void report(bool);

    std::string address_;
    Ref<HttpExchange> asking_;
    Ref<Timer> timer_;
    int64_t interval_ = 0;
    bool started_ = false, available_ = false;
};

} // namespace platform
