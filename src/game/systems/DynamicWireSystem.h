#pragma once
#include "engine/components/Display.h"
#include "engine/components/TargetSpatial.h"
#include "game/components/DynamicWire.h"
#include "vessa/GameSystem.h"

namespace game {

struct DynamicWireNode : Node {
    Slot<DynamicWire> wire;
    Slot<Spatial> spatial;
    Slot<TargetSpatial> target;
    Slot<Display> display;
};

// Redraws a wire, directly behind its entity, whenever one of its ends has moved.
class DynamicWireSystem : public GameSystem<DynamicWireNode> {
public:
    DynamicWireSystem() : GameSystem(SystemPriorities::checkCollisions, FixedTimestep::motion) {}

private:
    void nodeAdded(DynamicWireNode& node) override;
    void nodeRemoved(DynamicWireNode& node) override { node.wire->wireSprite->removeFromParent(); }
    void updateNode(DynamicWireNode& node, double time) override;
};

} // namespace game
