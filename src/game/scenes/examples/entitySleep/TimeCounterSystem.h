#pragma once
#include "engine/components/Display.h"
#include "game/gameNamespace.h"
#include "platform/display/Container.h"
#include "platform/display/TextField.h"
#include "vessa/GameSystem.h"

#include <fmt/core.h>

namespace game::examples {

class TimeCounter : public Component {
public:
    double time = 0; // The seconds for which the entity has been awake.
};

struct TimeCounterNode : Node {
    Slot<TimeCounter> timeCounter;
    Slot<Display> display;
};

// Shows each counter's time in the field "time" of its art. Like every GameSystem, it skips sleeping entities.
class TimeCounterSystem : public GameSystem<TimeCounterNode> {
public:
    TimeCounterSystem() : GameSystem(SystemPriorities::update) {}

private:
    void updateNode(TimeCounterNode& node, double time) override {
        node.timeCounter->time += time;
        node.display->object<Container>()->child<TextField>("time")->setText(
            fmt::format("{:.2f}", node.timeCounter->time));
    }
};

} // namespace game::examples
