#pragma once
#include "game/components/motion/FollowClipInTimeline.h"
#include "vessa/GameSystem.h"

namespace game {

struct FollowClipInTimelineNode : Node {
    Slot<FollowClipInTimeline> followClip;
    Slot<Spatial> spatial;
};

// Copies the position of each followed clip, and on request its rotation, onto the entity.
class FollowClipInTimelineSystem : public GameSystem<FollowClipInTimelineNode> {
    void updateNode(FollowClipInTimelineNode&, double time) override;
};

} // namespace game
