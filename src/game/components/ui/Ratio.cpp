/*
 * Keeps a fraction within its range and exposes it by name as "decimal" and "percent", which both
 * end in setDecimal's clamp.
 */
#include "game/components/ui/Ratio.h"

#include "platform/data/classes.h"

#include <algorithm>
#include <cmath>

namespace game {

static void describe(ClassOf<Ratio>& c) {
    c.field("decimal", &Ratio::decimal, &Ratio::setDecimal).field("percent", &Ratio::percent, &Ratio::setPercent);
}

Ratio::Ratio(double decimal, double min, double max) {
    registerClasses<Ratio>();
    set(decimal, min, max);
}

void Ratio::set(double decimal, double min, double max) {
    if (!std::isnan(min)) min_ = min;
    if (!std::isnan(max)) max_ = max;
    // std::clamp requires min <= max, so the swap must precede setDecimal, which also pulls the
    // old value into a new range.
    if (min_ > max_) std::swap(min_, max_);
    setDecimal(std::isnan(decimal) ? decimal_ : decimal);
}

void Ratio::setDecimal(double decimal) {
    if (const double clamped = std::clamp(decimal, min_, max_); std::isfinite(clamped)) decimal_ = clamped;
}

} // namespace game
