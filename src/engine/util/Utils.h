#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"
#include "platform/base/random.h"
#include "platform/data/classes.h"

namespace engine::Utils {

constexpr double baseTime = 1.0 / 60; // The nominal frame time in seconds.
constexpr int POSITIVE_CHARGE = 1, NEGATIVE_CHARGE = -1;

// --- Numbers and ranges
double toFixed(double value, int digits = 2);
constexpr double toDecimal(double value, double min, double max) { return (value - min) / (max - min); }
constexpr double fromDecimal(double fraction, double min, double max) { return fraction * (max - min) + min; }
constexpr double toPercent(double value, double min, double max) { return toDecimal(value, min, max) * 100; }
constexpr double fromPercent(double percent, double min, double max) { return fromDecimal(percent / 100, min, max); }
constexpr double convertRatio(double value, double min1, double max1, double min2, double max2) {
    return fromDecimal(toDecimal(value, min1, max1), min2, max2);
}
std::string convertToMegabyte(double bytes); // Formats a size such as "1.50Mb".
constexpr int getCharge(double value) { return value >= 0 ? POSITIVE_CHARGE : NEGATIVE_CHARGE; }
double nearestMultiple(double value, double step); // Halves round up.
// Snaps to one of steps + 1 evenly spaced values.
double clampToStep(double value, double min, double max, double steps);
// Adapts an easing factor that was tuned for 1/60 s to the actual frame time.
constexpr double getVariableTimeEase(double ease, double elapsed, double base = baseTime, double max = 1) {
    return std::min(max, ease * elapsed / base);
}

// --- Randomness
int randInRange(double min, double max); // Returns an integer; both ends are inclusive.
double randNumInRange(double min, double max); // Returns a real number in [min, max).
Point randPtInRect(const Rectangle&); // Returns integer coordinates; all edges are inclusive.

template <class T> int anyIndex(const std::vector<T>& list) {
    return list.empty() ? 0 : randInRange(0, static_cast<double>(list.size()) - 1);
}
// Removes `count` random elements and returns them, padded with default values if the list runs out.
template <class T> std::vector<T> randomSubset(std::vector<T>& list, int count) {
    std::vector<T> taken;
    while (count-- > 0) {
        const auto at = list.begin() + anyIndex(list);
        taken.push_back(at == list.end() ? T() : std::move(*at));
        if (at != list.end()) list.erase(at);
    }
    return taken;
}
template <class T> std::vector<T> shuffleArray(std::vector<T> list) { // Returns a uniformly shuffled copy.
    return randomSubset(list, static_cast<int>(list.size()));
}

// --- Objects
Object* overlayObjectProperties(const Value& source, Object* target);
ValueMap& overlayObjectProperties(const Value& source, ValueMap& target);

} // namespace engine::Utils
