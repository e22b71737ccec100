/*
 * Keeps at most one HEAD request pending and reports whether it got any HTTP status. Polling skips
 * its turn while a request is pending, whereas start() and a network change abort it and ask
 * again.
 */
#include "platform/net/Probe.h"

#include "platform/net/Network.h"

namespace platform {

void Probe::start() {
    started_ = true;
    Network::instance().changed.add(this, &Probe::restartCheck);
    setInterval(interval_);
    restartCheck();
}

void Probe::stop() {
    started_ = false;
    Network::instance().changed.remove(this, &Probe::restartCheck);
    if (timer_) timer_->cancel();
    if (request_) request_->abort();
    request_ = nullptr;
}

void Probe::setInterval(int64_t milliseconds) {
    interval_ = milliseconds;
    if (timer_) timer_->cancel();
    // Before start() the interval is only stored, and start() then calls this again. An interval
    // of 1500 gives a timer of 1.5 seconds.
    if (started_ && interval_ > 0) timer_ = every(static_cast<double>(interval_) / 1000, {this, &Probe::check});
}

void Probe::restartCheck() { // A pending request may still be using the old network.
    if (request_) request_->abort();
    request_ = nullptr;
    check();
}

void Probe::check() {
    if (request_) return;
    request_ = make<HttpExchange>(HttpRequest{.address = address_, .method = "HEAD"});
    // Even a 404 counts as available; only status 0 does not.
    request_->ended.add(this, [this](int status) { report(status != 0); });
    request_->start();
}

void Probe::report(bool available) {
    // Cleared before the dispatch, so a listener finds no request pending.
    request_ = nullptr;
    available_ = available;
    reported.dispatch(available);
}

} // namespace platform
