#pragma once
#include "game/components/Timer.h"
#include "vessa/GameSystem.h"

namespace game {

struct TimerNode : Node {
    Slot<Timer> timer;
};

// Counts the timed events down, once a frame. One fires once a frame at most, and time that was lost is not made up.
class TimerSystem : public GameSystem<TimerNode> {
public:
    TimerSystem() : GameSystem(SystemPriorities::update) {}
    void update(double time) override;

private:
    void updateNode(TimerNode&, double time) override;
    void countDown(Timer&, double time);

    std::vector<Ref<TimedEvent>> walked_; // listeners change the timer's own list
    uint32_t run_ = 0;
};

} // namespace game
