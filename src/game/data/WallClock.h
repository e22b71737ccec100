#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Loop.h"

namespace game {

// A periodic timer in real time that also reports its age.
class WallClock : public Object {
public:
    static constexpr double DEFAULT_INTERVAL = 600; // In seconds.

    explicit WallClock(double seconds = DEFAULT_INTERVAL);
    ~WallClock() override { stop(); }

    Signal<> chime;

    double interval() const { return interval_; } // In milliseconds.
    void setInterval(double milliseconds);        // Also restarts the timer.
    int64_t age() const;                          // In milliseconds.
    void start();
    void stop();

private:
    Ref<platform::Timer> timer_;
    double interval_;
    int64_t createdAt_;
};

} // namespace game
