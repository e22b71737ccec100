#pragma once
#include <cstdint>

namespace platform {

// The program's only time source. Tests and scripts hold it and step it by hand.
class Clock {
public:
    static int64_t milliseconds(); // Returns the monotonic time since the program started.
    static int64_t sinceEpoch();   // Returns the Unix time in milliseconds.

    // While the clock is held, only step() advances it. After release() it continues from where it stood.
    static void hold();
    static void step(int64_t milliseconds);
    static void release();
    static void setDate(int64_t sinceEpoch); // Sets the current Unix time, in milliseconds.
};

} // namespace platform
