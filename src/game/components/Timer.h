#pragma once
#include "game/data/TimedEvent.h"
#include "vessa/Component.h"

#include <vector>

namespace game {

// Holds timed events that run on the entity's clock: they stop while its group is paused, and are removed with it.
class Timer : public Component {
public:
    std::vector<Ref<TimedEvent>> timedEvents; // Events that are due in the same frame fire in this order.

    void addTimedEvent(const Ref<TimedEvent>& event, bool start = false) {
        timedEvents.push_back(event);
        if (start) event->start();
    }
};

} // namespace game
