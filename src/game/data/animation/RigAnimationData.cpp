/*
 * Answers pose and looping queries on animation data, and builds the one-frame fallback.
 */
#include "game/data/animation/RigAnimationData.h"

#include <algorithm>

namespace game {

const JointPose& PartAnimationData::poseAt(int index) const {
    // Clamping before the cast keeps a negative index from becoming huge: with 3 poses, -1 gives
    // pose 0 and 7 gives pose 2.
    return poses[std::min(static_cast<size_t>(std::max(index, 0)), poses.size() - 1)];
}

RigAnimationData RigAnimationData::placeholder() {
    RigAnimationData data;
    data.timeline->frames.push_back({.events = {make<FrameEvent>(FrameEvent::STOP)}});
    return data;
}

bool RigAnimationData::loops() const {
    for (const FrameData& frame : timeline->frames)
        for (const auto& event : frame.events)
            if (event->type == FrameEvent::STOP || event->type == FrameEvent::GOTO_AND_STOP) return false;
    return true;
}

} // namespace game
