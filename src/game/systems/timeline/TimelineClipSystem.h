#pragma once
#include "game/components/timeline/Timeline.h"
#include "game/components/timeline/TimelineClip.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct TimelineClipNode : Node {
    Slot<TimelineClip> timelineClip;
    Slot<Timeline> timeline;
};

// Shows on each clip the frame that its timeline is on.
class TimelineClipSystem : public ListIteratingSystem<TimelineClipNode> {
public:
    TimelineClipSystem() : ListIteratingSystem(SystemPriorities::timelineEvent, FixedTimestep::animation) {}

private:
    void updateNode(TimelineClipNode&, double time) override;
};

} // namespace game
