/*
 * Advances each active timer by scaled time, carries the fraction into seconds, minutes and hours,
 * and writes the result to its text field. A timer stops at its end time, or at zero when it is a
 * countdown in the TIMER format.
 */
#include "game/systems/timerSystem/clocks.h"

#include <fmt/format.h>

namespace game::timerSystem {

namespace {

// Brings `value` into 0 to 59 and returns the carry, which is negative for a borrow.
int carry(int& value) {
    // Rounding down makes a borrow work: -1 gives a carry of -1 and leaves 59.
    const int whole = int(std::floor(double(value) / TimeData::SIXTY));
    value -= whole * TimeData::SIXTY;
    return whole;
}

// The timer is stopped and set to the exact end before the signal, so a listener can start it
// again.
void stopAt(Timer& timer, const TimeData& end) {
    timer.active = false;
    timer.time.setTimeFromData(end);
    timer.timesUp.dispatchInTurns(timer);
}

void advance(Timer& timer, double shownSeconds) {
    TimeData& time = timer.time;
    time.miliseconds += shownSeconds;
    const int whole = int(std::floor(time.miliseconds));
    // The total is tested, so that one large step cannot jump over zero.
    const double total = (time.hours * 60. + time.minutes) * 60 + time.seconds + whole;
    if (timer.format == Timer::TIMER && timer.scale < 0 && total < 0) return stopAt(timer, TimeData());

    time.miliseconds -= whole;
    time.seconds += whole;
    time.minutes += carry(time.seconds);
    time.hours += carry(time.minutes);
    // Hours 0 and 12 both show as 12, and 13 as 1. The end time is compared after this wrap.
    if (timer.format == Timer::CLOCK) time.hours = (time.hours % 12 + 11) % 12 + 1;
    if (timer.endTime && time.reachedTime(*timer.endTime, timer.scale > 0)) stopAt(timer, *timer.endTime);
}

} // namespace

void TimerSystem::updateNode(TimerNode& node, double time) {
    Timer& timer = *node.timer;
    const double shownSeconds = time * timer.scale;
    // The negated test also rejects NaN, and the limit keeps the later conversion to int in range.
    if (!timer.active || !(std::abs(shownSeconds) < 1e9)) return;
    advance(timer, shownSeconds);
    if (!timer.display) return;
    const std::string text = fmt::format("{:02}:{:02}", timer.time.minutes, timer.time.seconds);
    timer.display->setText(timer.showHours ? fmt::format("{:02}:{}", timer.time.hours, text) : text);
}

} // namespace game::timerSystem
