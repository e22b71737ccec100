#pragma once
#include "engine/components/Display.h"
#include "game/gameNamespace.h"
#include "platform/display/Container.h"
#include "platform/display/TextField.h"
#include "vessa/GameSystem.h"

namespace game::examples {

// Counts the updates of one system, and shows the count in the field "total" of the entity's art.
class UpdateCount : public Component {
public:
    int totalUpdates = 0;

    void step(const Display& display) {
        display.object<Container>()->child<TextField>("total")->setText(std::to_string(++totalUpdates));
    }
};
class FixedTimeDemo : public UpdateCount {};
class VariableTimeDemo : public UpdateCount {};

struct FixedTimeDemoNode : Node {
    Slot<Display> display;
    Slot<FixedTimeDemo> fixedTime;
};
struct VariableTimeDemoNode : Node {
    Slot<Display> display;
    Slot<VariableTimeDemo> variableTime;
};

// Runs 30 times a second at any frame rate.
class FixedTimeDemoSystem : public GameSystem<FixedTimeDemoNode> {
public:
    FixedTimeDemoSystem() : GameSystem(SystemPriorities::update) { fixedTimestep = 1. / 30; }

private:
    void updateNode(FixedTimeDemoNode& node, double) override { node.fixedTime->step(*node.display); }
};

// Runs once per frame.
class VariableTimeDemoSystem : public GameSystem<VariableTimeDemoNode> {
public:
    VariableTimeDemoSystem() : GameSystem(SystemPriorities::update) {}

private:
    void updateNode(VariableTimeDemoNode& node, double) override { node.variableTime->step(*node.display); }
};

} // namespace game::examples
