#pragma once
#include <cstdint>

namespace platform {

// The one clock. Tests hold it and step it by hand.
class Clock {
public:
    static int64_t milliseconds(); // whole, since the program started; never runs backwards
    static int64_t sinceEpoch();   // milliseconds since 1970, UTC

    static void hold();
    static void step(int64_t milliseconds);
    static void release();
};

} // namespace platform
