/*
 * Stateless helpers for rounding, snapping, random picks and copying loose properties onto
 * existing objects; the random ones draw on randomUnit.
 */
#include "engine/util/Utils.h"

#include "engine/util/DataUtils.h"

#include <fmt/format.h>

namespace engine::Utils {

double toFixed(double value, int digits) { return toNumber(fmt::format("{:.{}f}", value, digits)); }

std::string convertToMegabyte(double bytes) { return fmt::format("{:.2f}Mb", bytes / 1024 / 1024); }

double nearestMultiple(double value, double step) { return step * std::floor(value / step + 0.5); }

// Steps are counted from min, not from zero: with min 1, max 11 and steps 4 the step is 2.5, so 4
// lies 3 above min, snaps to 2.5 and returns 3.5.
double clampToStep(double value, double min, double max, double steps) {
    if (value < min) return min;
    if (value > max) return max;
    return nearestMultiple(value - min, (max - min) / steps) + min;
}

// With whole bounds, the added 1 gives max the same share as the others: 0 and 3 split the unit
// range into four equal parts.
int randInRange(double min, double max) { return toInt(std::floor(min) + std::floor(randomUnit() * (max + 1 - min))); }

double randNumInRange(double min, double max) { return min + randomUnit() * (max - min); }

Point randPtInRect(const Rectangle& r) {
    const double x = randInRange(r.left(), r.right());
    return {x, double(randInRange(r.top(), r.bottom()))};
}

Object* overlayObjectProperties(const Value& source, Object* target) {
    // A name that has no field in the target's exact class is skipped.
    for (const auto& [name, value] : DataUtils::arrayFromObject(source))
        if (const Field* field = fieldNamed(target->exactClass(), name)) field->setValue(target, value);
    return target;
}

ValueMap& overlayObjectProperties(const Value& source, ValueMap& target) {
    for (const auto& [name, value] : DataUtils::arrayFromObject(source))
        if (Value* member = target.find(name)) *member = value;
    return target;
}

} // namespace engine::Utils
