#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"

namespace game {

// A one-shot or repeating timeout, counted down by a Timer component.
//
//     make<TimedEvent>(0.5, 30, Callback<>(this, &Lamp::pulse))
class TimedEvent : public Object {
public:
    // A repeatCount of 0 repeats until stopped.
    explicit TimedEvent(double delay = 0, int repeatCount = 0, Callback<> listener = {}, bool start = true);

    double delay;   // In seconds, or in updates if countByUpdate is set.
    double counter; // The remainder of the delay.
    int repeatCount;
    bool countByUpdate = false;
    Signal<> signal;

    void start();
    void stop() { running_ = false; }
    void fire();
    bool running() const { return running_; }
    // How often it has fired. Endless events do not count.
    int currentCount() const { return currentCount_; }

private:
    friend class TimerSystem;
    int currentCount_ = 0;
    bool running_ = false;
    uint32_t countedIn_ = 0; // The last update of the system that counted it.
};

} // namespace game
