#pragma once
#include <algorithm>
#include <optional>

namespace game {

// An optional limit on an angle, in degrees.
class RotationRange {
public:
    void set(int min, int max) { min_ = min, max_ = max; }
    [[nodiscard]] double clamp(double degrees) const {
        if (!min_) return degrees;
        return degrees < *min_ ? *min_ : std::min<double>(degrees, max_);
    }

private:
    std::optional<int> min_;
    int max_ = 0;
};

} // namespace game
