#pragma once
#include "game/components/motion/MotionControl.h"

#include <utility>

namespace game {

// Tells a tap from a hold, in the time of the motion steps.
class PressTimer {
public:
    static constexpr double CLICK_DELAY = 0.15;

    // Forgets every press so far.
    void reset(MotionControl& control) {
        seconds_ = 0;
        control.newPress = false;
    }
    // Counts one step of a press, and returns whether it has become a hold.
    bool held(double time) { return (seconds_ += time) >= CLICK_DELAY; }
    // A tap may begin and end between two motion steps, as those of a touchpad do. Call this in every step: it counts
    // such a tap as one step long, and returns true. Its target is known only in the next step.
    bool countMissedTap(MotionControl& control, double time) {
        if (!control.moveToTarget && control.inputActive) return false;
        if (!std::exchange(control.newPress, false) || control.moveToTarget) return false;
        seconds_ = time;
        return true;
    }
    // Returns true once after a press that was too short for a hold.
    bool takeTap() {
        const bool tap = seconds_ > 0 && seconds_ < CLICK_DELAY;
        if (tap) seconds_ = 0;
        return tap;
    }

private:
    double seconds_ = 0;
};

} // namespace game
