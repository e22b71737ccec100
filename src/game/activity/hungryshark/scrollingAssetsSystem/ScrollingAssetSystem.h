#pragma once
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/activity/hungryshark/scrollingAssetsSystem/ScrollingAsset.h"
#include "vessa/GameSystem.h"

namespace game {

struct ScrollingNode : Node {
    Slot<ScrollingAsset> scrollingAsset;
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<MotionBounds> motionBounds;
};

// Wraps or reverses the entities that the bounds check has found at an edge. A vertical edge wins over a horizontal
// one.
class ScrollingAssetSystem : public GameSystem<ScrollingNode> {
private:
    void updateNode(ScrollingNode&, double time) override;
};

} // namespace game
