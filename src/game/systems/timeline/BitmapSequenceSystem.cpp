/*
 * Copies the bitmap and position of the current frame to the screen whenever the timeline has
 * moved on.
 */
#include "game/systems/timeline/BitmapSequenceSystem.h"

namespace game {

void BitmapSequenceSystem::updateNode(BitmapSequenceNode& node, double) {
    if (node.timeline->currentIndex + 1 != node.bitmapTimeline->frame) show(node);
}

void BitmapSequenceSystem::show(BitmapSequenceNode& node) {
    BitmapTimeline& shown = *node.bitmapTimeline;
    // Stored before the lookup, so a frame without data keeps the old bitmap.
    shown.frame = node.timeline->currentIndex + 1;
    const BitmapFrameData* frame = node.sequence->getFrameData(shown.frame);
    if (!frame) return;
    shown.bitmap->setSurface(frame->data);
    shown.bitmap->setPosition({frame->x, frame->y});
}

} // namespace game
