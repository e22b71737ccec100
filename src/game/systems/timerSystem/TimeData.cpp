/*
 * Normalises clock fields and compares them in either direction.
 */
#include "game/systems/timerSystem/TimeData.h"

namespace game {

void TimeData::setTimeData(int newSeconds, int newMinutes, int newHours) {
    // 3725 seconds carry 62 minutes, which gives 1:02:05.
    newMinutes += newSeconds / SIXTY;
    seconds = newSeconds % SIXTY;
    minutes = newMinutes % SIXTY;
    hours = newHours + newMinutes / SIXTY;
    miliseconds = 0;
}

bool TimeData::reachedTime(const TimeData& other, bool countingUp) const {
    // Counting down swaps the sides, so each field must be at or below its target.
    if (!countingUp) return other.reachedTime(*this, true);
    return seconds >= other.seconds && minutes >= other.minutes && hours >= other.hours;
}

} // namespace game
