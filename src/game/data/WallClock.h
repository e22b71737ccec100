#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Loop.h"

namespace game {

// Chimes in real time, and knows how old it is.
class WallClock : public Object {
public:
    static constexpr double DEFAULT_INTERVAL = 600; // seconds

    explicit WallClock(double seconds = DEFAULT_INTERVAL);
    ~WallClock() override { stop(); }

    Signal<> chime;

    double interval() const { return interval_; } // milliseconds
    void setInterval(double milliseconds);        // and begins anew
    int64_t age() const;                          // milliseconds
    void start();
    void stop();

private:
    Ref<platform::Timer> timer_;
    double interval_;
    int64_t born_;
};

} // namespace game
