#pragma once
#include "game/data/TimedEvent.h"
#include "vessa/Component.h"

#include <vector>

namespace game {

// Delays in the time of its entity: they stand still while its group is paused, and go with it.
class Timer : public Component {
public:
    std::vector<Ref<TimedEvent>> timedEvents; // in the order in which they fire

    void addTimedEvent(const Ref<TimedEvent>& event, bool start = false) {
        timedEvents.push_back(event);
        if (start) event->start();
    }
};

} // namespace game
