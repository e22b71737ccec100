#pragma once
// On-screen clocks and countdowns. They are unrelated to `game::Timer`, which runs timed events.
//
//     auto* countdown = device->add<timerSystem::Timer>(field, timerSystem::Timer::TIMER, -60);
//     countdown->setTime(0, 60);
//     countdown->timesUp.add(this, &Device::runOut);
//     addSystem<timerSystem::TimerSystem>();

#include "game/gameNamespace.h"
#include "game/systems/timerSystem/TimeData.h"
#include "platform/display/TextField.h"
#include "vessa/GameSystem.h"

#include <optional>

namespace game::timerSystem {

// A running time that is written into a text field.
class Timer : public Component {
public:
    enum Format : uint8_t { TIMER, CLOCK }; // A clock's hours wrap from 12 to 1.
    explicit Timer(TextField* display, Format format = TIMER, double scale = 1, bool active = true)
        : display(display), format(format), scale(scale), active(active) {}

    void start() { active = true; }
    void stop() { active = false; }
    void setTime(int seconds = 0, int minutes = 0, int hours = 0) { time.setTimeData(seconds, minutes, hours); }
    void setEndTime(int seconds = 0, int minutes = 0, int hours = 0) { endTime.emplace(seconds, minutes, hours); }

    TimeData time;
    std::optional<TimeData> endTime;
    Signal<Timer&> timesUp; // Fires when it stops at its end time, or when a countdown runs out.

    Ref<TextField> display;
    Format format;
    double scale; // Shown seconds per real second. A negative scale counts down.
    bool active;
    bool showHours = false;
};

struct TimerNode : Node {
    Slot<Timer> timer;
};

class TimerSystem : public GameSystem<TimerNode> {
private:
    void updateNode(TimerNode& node, double time) override;
};

} // namespace game::timerSystem
