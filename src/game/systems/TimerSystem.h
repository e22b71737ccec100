#pragma once
#include "game/components/Timer.h"
#include "vessa/GameSystem.h"

namespace game {

struct TimerNode : Node {
    Slot<Timer> timer;
};

// Counts timed events down. An event fires at most once per frame, and lost time is not made up.
class TimerSystem : public GameSystem<TimerNode> {
public:
    TimerSystem() : GameSystem(SystemPriorities::update) {}
    void update(double time) override;

private:
    void updateNode(TimerNode&, double time) override;
    void countDown(Timer&, double time);

    std::vector<Ref<TimedEvent>> snapshot_; // A copy to iterate over, since listeners may change the list.
    uint32_t run_ = 0;
};

} // namespace game
