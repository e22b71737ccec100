#pragma once
// The one loop of the program: due callbacks and timers, then the frame. Each is a turn of its own, and an
// error ends its own turn only. No call answers before it returns: what is over already answers through
// later().

#include "platform/base/Signal.h"

#include <cstdint>

namespace platform {

// In the next turn. Unlike a signal's listeners, equal ones are all called: parts are counted by them.
void later(Callback<> call);

// Real time: no pause of a group touches it. Kept alive until it has fired or was cancelled.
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
    static Signal<>& frame(); // once for each displayed frame

    static void runDue();                  // callbacks and timers whose time has come
    static void runFrame();                // announces the frame
    static void rest(double milliseconds); // until the next frame: answers of workers are taken as they come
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
