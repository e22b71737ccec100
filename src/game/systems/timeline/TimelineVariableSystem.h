#pragma once
#include "game/components/timeline/Timeline.h"
#include "game/components/timeline/TimelineMaster.h"
#include "vessa/GameSystem.h"

namespace game {

struct TimelineVariableNode : Node {
    Slot<Timeline> timeline;
    Slot<TimelineMasterVariable> masterVariable;
};

// Steps each timeline at its own frame rate. Time spent asleep is not caught up.
class TimelineVariableSystem : public GameSystem<TimelineVariableNode> {
public:
    TimelineVariableSystem() : GameSystem(SystemPriorities::timelineControl) {}

private:
    void updateNode(TimelineVariableNode&, double time) override;
    void nodeRemoved(TimelineVariableNode& node) override { node.timeline->dropListeners(); }
};

} // namespace game
