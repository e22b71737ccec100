#pragma once
#include "engine/components/Display.h"
#include "game/components/motion/TargetEntity.h"
#include "game/scenes/map/map/Blimp.h"
#include "vessa/GameSystem.h"

namespace game::map {

struct BlimpNode : Node {
    Slot<Blimp> blimp;
    Slot<Spatial> spatial;
    Slot<Display> display;
    Slot<TargetEntity> target;
};

// Turns the blimp to face the pointer, and dips its nose towards it.
class BlimpSystem : public GameSystem<BlimpNode> {
public:
    BlimpSystem() : GameSystem(SystemPriorities::update) {}

private:
    void updateNode(BlimpNode& node, double time) override;
};

} // namespace game::map
