/*
 * Matches timelines to the system that steps them at the fixed animation rate.
 */
#pragma once
#include "game/components/timeline/Timeline.h"
#include "game/components/timeline/TimelineMaster.h"
#include "vessa/GameSystem.h"

namespace game {

struct TimelineNode : Node {
    Slot<Timeline> timeline;
    // Its presence selects the entity; updateNode does not read it.
    Slot<TimelineMaster> master;
};

// Steps every timeline that has a TimelineMaster, 32 times per second.
class TimelineControlSystem : public GameSystem<TimelineNode> {
public:
    TimelineControlSystem() : GameSystem(SystemPriorities::timelineControl, FixedTimestep::animation) {}

private:
    void updateNode(TimelineNode&, double time) override;
    // The listeners are dropped when the timeline leaves this system.
    void nodeRemoved(TimelineNode& node) override { node.timeline->dropListeners(); }
};

} // namespace game
