#pragma once

namespace game {

// Tells a tap from a hold, in the time of the motion steps.
class PressTimer {
public:
    static constexpr double CLICK_DELAY = 0.15;

    void reset() { seconds_ = 0; }
    // Counts one step of a press, and returns whether it has become a hold.
    bool held(double time) { return (seconds_ += time) >= CLICK_DELAY; }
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
