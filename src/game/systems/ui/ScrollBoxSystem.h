#pragma once
#include "game/components/ui/ScrollBox.h"
#include "vessa/GameSystem.h"

namespace game {

struct ScrollBoxNode : Node {
    Slot<ScrollBox> scrollBox;
};

// Runs first in the frame, so that a grid applies the velocity in the same one.
class ScrollBoxSystem : public GameSystem<ScrollBoxNode> {
private:
    void updateNode(ScrollBoxNode& node, double time) override;
};

} // namespace game
