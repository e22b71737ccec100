#pragma once

namespace game {

// A time of day, or a duration, as a clock shows it.
struct TimeData {
    static constexpr int SIXTY = 60;

    explicit TimeData(int seconds = 0, int minutes = 0, int hours = 0) { setTimeData(seconds, minutes, hours); }

    // Sets the time, carrying whole minutes and hours, and clears the fraction.
    void setTimeData(int seconds = 0, int minutes = 0, int hours = 0);
    void setTimeFromData(const TimeData& other) { setTimeData(other.seconds, other.minutes, other.hours); }
    // Compares field by field, not as a total: counting up, 0:01:10 has not reached 0:00:30.
    [[nodiscard]] bool reachedTime(const TimeData& other, bool countingUp) const;

    int seconds, minutes, hours;
    double miliseconds; // The fraction of a second, from 0 to 1.
};

} // namespace game
