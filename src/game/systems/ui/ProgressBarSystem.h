#pragma once
#include "engine/components/Display.h"
#include "game/components/ui/ProgressBar.h"
#include "vessa/GameSystem.h"

namespace game {

struct ProgressBarNode : Node {
    Slot<ProgressBar> progressBar;
    Slot<Display> display;
};

// Moves and fades progress bars, by fixed steps per frame.
class ProgressBarSystem : public GameSystem<ProgressBarNode> {
public:
    ProgressBarSystem() : GameSystem(SystemPriorities::lowest) {}

private:
    void nodeAdded(ProgressBarNode& node) override;
    void updateNode(ProgressBarNode& node, double time) override;
};

} // namespace game
