#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// A fraction that is kept within a range. Sliders and grids share one; tweens can move "decimal" and "percent".
class Ratio : public Component {
public:
    explicit Ratio(double decimal = 0, double min = 0, double max = 1);
    void set(double decimal = 0, double min = 0, double max = 1); // Swaps a reversed range.

    double decimal() const { return decimal_; }
    void setDecimal(double decimal); // Clamps the value to the range, and ignores NaN.
    void setFrom(double value, double from, double to) { setDecimal((value - from) / (to - from)); }
    double percent() const { return decimal_ * 100; }
    void setPercent(double percent) { setDecimal(percent / 100); }

    double min() const { return min_; }
    double max() const { return max_; }
    void setMin(double min) { set(decimal_, min, max_); }
    void setMax(double max) { set(decimal_, min_, max); }

private:
    double decimal_ = 0, min_ = 0, max_ = 1;
};

} // namespace game
