#pragma once
#include "engine/components/Edge.h"
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "engine/components/Tween.h"
#include "game/components/motion/StretchSquash.h"
#include "vessa/GameSystem.h"

namespace game {

struct StretchSquashNode : Node {
    Slot<StretchSquash> stretchSquash;
    Slot<Spatial> spatial;
    Slot<SpatialOffset> spatialOffset;
    Slot<Edge> edge;
    Slot<Tween> tween;
};

// Starts the tweens of a requested morph, and offsets the entity so that its anchor edge does not move.
class StretchSquashSystem : public GameSystem<StretchSquashNode> {
public:
    StretchSquashSystem() : GameSystem(SystemPriorities::move) {}

private:
    void updateNode(StretchSquashNode& node, double time) override;
};

} // namespace game
