#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"

namespace game {

// A delay, or a call that comes again and again. A Timer counts it down.
//
//     make<TimedEvent>(0.5, 30, Callback<>(this, &Lamp::pulse))
class TimedEvent : public Object {
public:
    // Without a count it goes on until it is stopped.
    explicit TimedEvent(double delay = 0, int repeatCount = 0, Callback<> listener = {}, bool start = true);

    double delay;   // seconds, or updates
    double counter; // what is left of it
    int repeatCount;
    bool countByUpdate = false;
    Signal<> signal;

    void start();
    void stop() { running_ = false; }
    void fire();
    bool running() const { return running_; }
    int currentCount() const { return currentCount_; } // of those that are counted

private:
    friend class TimerSystem;
    int currentCount_ = 0;
    bool running_ = false;
    uint32_t countedIn_ = 0; // the system's last run that met it
};

} // namespace game
