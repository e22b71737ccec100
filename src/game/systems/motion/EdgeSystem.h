#pragma once
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "game/components/motion/StretchSquash.h"
#include "game/gameNamespace.h"
#include "vessa/GameSystem.h"

namespace game {

struct EdgeNode : Node {
    Slot<Edge> edge;
    Slot<Display> display;
    Maybe<StretchSquash> stretchSquash;
};

// Scales and mirrors each Edge to match the entity's art. A squash or stretch changes only the look.
class EdgeSystem : public GameSystem<EdgeNode> {
public:
    EdgeSystem() : GameSystem(SystemPriorities::postRender) {}

private:
    void nodeAdded(EdgeNode& node) override { updateNode(node, 0); }
    void updateNode(EdgeNode&, double time) override;
};

} // namespace game
