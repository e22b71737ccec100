#pragma once
#include <cstdint>

namespace platform {

// A number that others must see changing: `spatial->x += 5` raises a mark for each of its readers, who take it down
// when they have seen it. Writing `value` itself goes past them.
struct Watched {
    double value = 0;
    uint8_t marks = 0; // a bit for each reader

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
