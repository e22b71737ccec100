#pragma once
// The event loop: deferred callbacks and timers first, then the frame. Each runs as a turn of its own, so an exception
// aborts only that one. Asynchronous calls never complete synchronously; they use later() if the result is at hand.

#include "platform/base/Signal.h"

#include <cstdint>

namespace platform {

// Defers a callback to the next pass of the loop. Unlike a signal's listeners, equal callbacks are all called.
void later(Callback<> call);

// A timer on the Clock, unaffected by paused groups. The loop keeps it alive until it has fired or is cancelled.
class Timer : public Object {
public:
    Timer(double seconds, bool repeats, Callback<> call);
    void cancel();

private:
    friend class Loop;
    Callback<> call_;
    int64_t interval_, due_;
    bool repeats_, cancelled_ = false;
};
Ref<Timer> after(double seconds, Callback<> call);
Ref<Timer> every(double seconds, Callback<> call);

class Loop {
public:
    static Signal<>& frame(); // Dispatched once for each displayed frame.

    static void runDue();                  // Runs worker results, deferred callbacks and expired timers.
    static void runFrame();                // Dispatches frame().
    static void idle(double milliseconds); // Sleeps, but handles worker results as they arrive.
    static void pass() {
        runDue();
        runFrame();
    }

private:
    friend class Timer;
    friend Ref<Timer> after(double, Callback<>);
    friend Ref<Timer> every(double, Callback<>);
    static Ref<Timer> start(Ref<Timer>);
    static void runTimers();
};

} // namespace platform
