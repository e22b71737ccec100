#pragma once
#include "engine/components/Display.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"
#include "vessa/GameSystem.h"

namespace game {

struct PositionSmoothingNode : Node {
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<Display> display;
};

// Interpolates between the last two fixed motion steps, so that movement is smooth at any frame rate.
class PositionSmoothingSystem : public GameSystem<PositionSmoothingNode> {
public:
    PositionSmoothingSystem() : GameSystem(SystemPriorities::preRender) {}

    void update(double time) override;

private:
    void nodeAdded(PositionSmoothingNode&) override;
    void updateNode(PositionSmoothingNode&, double time) override;

    double ratio_ = 1; // The interpolation factor from the previous step to the current one.
};

} // namespace game
