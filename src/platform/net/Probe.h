#pragma once
#include "platform/base/Loop.h"
#include "platform/net/http.h"

namespace platform {

// Checks with HEAD requests whether a server answers, whatever its answer is: on start, on each network change, and
// periodically while a polling interval is set.
class Probe : public Object {
public:
    explicit Probe(std::string address) : address_(std::move(address)) {}

    Signal<bool> reported; // Dispatched after each check, with its result.
    bool available() const { return available_; }

    void start();
    void stop();
    int64_t interval() const { return interval_; }
    void setInterval(int64_t milliseconds); // 0 turns polling off.

private:
    void check();
    void restartCheck();
    void report(bool);

    std::string address_;
    Ref<HttpExchange> request_;
    Ref<Timer> timer_;
    int64_t interval_ = 0;
    bool started_ = false, available_ = false;
};

} // namespace platform
