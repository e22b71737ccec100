/*
 * Gives each update a number and stamps it on the events it counts, so that two passes over a
 * timer's list never count one twice.
 */
#include "game/systems/TimerSystem.h"

#include <algorithm>

namespace game {

void TimerSystem::update(double time) {
    ++run_;
    GameSystem::update(time);
}

void TimerSystem::updateNode(TimerNode& node, double time) {
    if (node.timer->timedEvents.empty()) return;
    countDown(*node.timer, time);
    countDown(*node.timer, time); // Counts events added by the first pass. More passes could loop for ever.
}

void TimerSystem::countDown(Timer& timer, double time) {
    auto& events = timer.timedEvents;
    snapshot_ = events;
    for (const Ref<TimedEvent>& event : snapshot_) {
        const bool listed = std::ranges::find(events, event) != events.end();
        // A listener called earlier in this pass may have removed or stopped the event. The stamp
        // also skips duplicates in the list.
        if (!listed || !event->running() || std::exchange(event->countedIn_, run_) == run_) continue;
        event->counter -= event->countByUpdate ? 1 : time;
        if (event->counter <= 0) event->fire();
        if (!event->running()) std::erase(events, event);
    }
}

} // namespace game
