#pragma once

namespace platform {

// A number that remembers being written: `spatial->x += 5` is seen by whoever looks for changes. Writing `value`
// itself goes past that.
struct Watched {
    double value = 0;
    bool fresh = false;

    constexpr Watched() = default;
    constexpr explicit Watched(double v, bool f = false) : value(v), fresh(f) {}
    Watched(const Watched&) = default;
    operator double() const { return value; }
    Watched& operator=(double v) {
        value = v;
        fresh = true;
        return *this;
    }
    Watched& operator=(const Watched& other) { return *this = other.value; }
    Watched& operator+=(double v) { return *this = value + v; }
    Watched& operator-=(double v) { return *this = value - v; }
    Watched& operator*=(double v) { return *this = value * v; }
};

} // namespace platform
