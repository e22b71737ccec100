/*
 * Arms the timeout, then counts its firings and decides whether to rearm it.
 */
#include "game/data/TimedEvent.h"

namespace game {

TimedEvent::TimedEvent(double delay, int repeatCount, Callback<> listener, bool start)
    : delay(delay), counter(delay), repeatCount(repeatCount) {
    if (listener && repeatCount == 1) signal.addOnce(std::move(listener));
    else if (listener) signal.add(std::move(listener));
    if (start) this->start();
}

void TimedEvent::start() {
    running_ = true;
    counter = delay;
}

void TimedEvent::fire() {
    const bool counted = repeatCount != 0;
    if (counted) --repeatCount, ++currentCount_;
    else counter = delay;
    // An exception in a listener must not keep the event running.
    signal.dispatchInTurns();
    if (!counted) return;
    // The count is read after the dispatch, so a listener in the last firing can prolong the event
    // by raising `repeatCount`; calling start there is undone.
    if (repeatCount > 0) counter = delay;
    else running_ = false;
}

} // namespace game
