/*
 * Picks the entities that have both a wave and a position, and advances their waves during the
 * animation step of each update.
 */
#pragma once
#include "game/scenes/space/shared/hudTracking/HudTracking.h"
#include "vessa/GameSystem.h"

namespace game::space {

struct HudTrackingNode : Node {
    Slot<HudTracking> hudTracking;
    Slot<Spatial> spatial;
};

class HudTrackingSystem : public GameSystem<HudTrackingNode> {
public:
    HudTrackingSystem() : GameSystem(SystemPriorities::animate) {}

private:
    void updateNode(HudTrackingNode&, double time) override;
};

} // namespace game::space
