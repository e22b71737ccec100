#pragma once
#include <cstdint>

namespace platform {

// A number with a dirty bit for each reader. `spatial->x += 5` sets all the bits, and each reader clears its own with
// seenBy(). Writing `value` directly sets none.
struct Watched {
    double value = 0;
    uint8_t marks = 0; // One dirty bit for each reader.

    constexpr Watched() = default;
    constexpr explicit Watched(double v, uint8_t marks = 0) : value(v), marks(marks) {}
    Watched(const Watched&) = default;
    operator double() const { return value; }
    Watched& operator=(double v) {
        value = v;
        marks = 0xFF;
        return *this;
    }
    Watched& operator=(const Watched& other) { return *this = other.value; }
    Watched& operator+=(double v) { return *this = value + v; }
    Watched& operator-=(double v) { return *this = value - v; }
    Watched& operator*=(double v) { return *this = value * v; }

    bool changedFor(uint8_t reader) const { return marks & reader; }
    void seenBy(uint8_t reader) { marks &= static_cast<uint8_t>(~reader); }
};

} // namespace platform
