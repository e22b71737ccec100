/*
 * Ties a timeline to a sequence of bitmaps and to the bitmap that displays them.
 */
#pragma once
#include "game/components/timeline/BitmapSequence.h"
#include "game/components/timeline/BitmapTimeline.h"
#include "game/components/timeline/Timeline.h"
#include "vessa/GameSystem.h"

namespace game {

struct BitmapSequenceNode : Node {
    Slot<Timeline> timeline;
    Slot<BitmapSequence> sequence;
    Slot<BitmapTimeline> bitmapTimeline;
};

// Displays the bitmap of each timeline's current frame.
class BitmapSequenceSystem : public GameSystem<BitmapSequenceNode> {
public:
    BitmapSequenceSystem() : GameSystem(SystemPriorities::animate, FixedTimestep::animation) {}

private:
    // Shows the first frame at once, without waiting for `updateNode` to notice a difference.
    void nodeAdded(BitmapSequenceNode& node) override { show(node); }
    void updateNode(BitmapSequenceNode&, double time) override;
    static void show(BitmapSequenceNode&);
};

} // namespace game
