#pragma once
#include "engine/components/Spatial.h"
#include "game/components/input/Input.h"
#include "game/systems/drawSystem/Draw.h"
#include "vessa/GameSystem.h"

namespace game {

struct DrawNode : Node {
    Slot<Draw> draw;
    Slot<Spatial> spatial;
    Slot<Input> input;
};

// Turns the held pointer into strokes, one segment per frame.
class DrawSystem : public GameSystem<DrawNode> {
private:
    void nodeAdded(DrawNode& node) override;
    void updateNode(DrawNode& node, double time) override;
};

} // namespace game
