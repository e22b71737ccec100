#include "platform/net/Probe.h"

#include "platform/net/Network.h"

namespace platform {

void Probe::start() {
    started_ = true;
    Network::instance().changed.add(this, &Probe::lookAnew);
    setInterval(interval_);
    lookAnew();
}

void Probe::stop() {
    started_ = false;
    Network::instance().changed.remove(this, &Probe::lookAnew);
    if (timer_) timer_->cancel();
    if (asking_) asking_->abort();
    asking_ = nullptr;
}

void Probe::setInterval(int64_t milliseconds) {
    interval_ = milliseconds;
    if (timer_) timer_->cancel();
    if (started_ && interval_ > 0) timer_ = every(static_cast<double>(interval_) / 1000, {this, &Probe::look});
}

void Probe::lookAnew() { // what is asked now may still go through a network that is no more
    if (asking_) asking_->abort();
    asking_ = nullptr;
    look();
}

void Probe::look() {
    if (asking_) return;
    asking_ = make<HttpExchange>(HttpRequest{.address = address_, .method = "HEAD"});
    asking_->complete.add(this, [this] { report(true); });
    asking_->failed.add(this, [this] { report(false); });
    asking_->start();
}

void Probe::report(bool available) {
    asking_ = nullptr;
    available_ = available;
    reported.dispatch(available);
}

} // namespace platform
