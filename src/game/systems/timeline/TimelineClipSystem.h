#pragma once
#include "game/components/timeline/Timeline.h"
#include "game/components/timeline/TimelineClip.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct TimelineClipNode : Node {
    Slot<TimelineClip> timelineClip;
    Slot<Timeline> timeline;
};

// Moves each clip to the current frame of its timeline.
class TimelineClipSystem : public ListIteratingSystem<TimelineClipNode> {
public:
    TimelineClipSystem() : ListIteratingSystem(SystemPriorities::timelineEvent, FixedTimestep::animation) {}

private:
    void updateNode(TimelineClipNode&, double time) override;
};

} // namespace game
