/*
 * Ties the strength of a light to its entity's position along one axis.
 */
#pragma once
#include "game/systems/LightSystem.h"

namespace game {

struct LightRangeNode : Node {
    Slot<Light> light;
    Slot<Spatial> spatial;
    Slot<LightRange> lightRange;
};

class LightRangeSystem : public GameSystem<LightRangeNode> {
public:
    LightRangeSystem() : GameSystem(SystemPriorities::moveComplete) {}

private:
    void nodeAdded(LightRangeNode& node) override;
    void updateNode(LightRangeNode& node, double time) override;

    // Only the first overlay is used, and the light updated last sets its darkness.
    Nodes<LightOverlayNode> overlays_{this};
};

} // namespace game
