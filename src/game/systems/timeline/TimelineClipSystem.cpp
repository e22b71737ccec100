/*
 * Moves each clip to the frame of its timeline, unless the timeline is locked.
 */
#include "game/systems/timeline/TimelineClipSystem.h"

#include "platform/display/Clip.h"

namespace game {

void TimelineClipSystem::updateNode(TimelineClipNode& node, double) {
    const Timeline& timeline = *node.timeline;
    Clip* clip = node.timelineClip->mc;
    if (!clip || timeline.lock || timeline.currentIndex < 0) return;
    const int frame = timeline.currentIndex + 1;
    // Index 0 is frame 1.
    if (clip->currentFrame() != frame) clip->gotoAndStop(frame);
}

} // namespace game
