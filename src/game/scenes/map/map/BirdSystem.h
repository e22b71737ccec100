/*
 * Declares the system that moves the birds and the node it works on: an entity with a Bird, a
 * Spatial and a Display.
 */
#pragma once
#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "game/scenes/map/map/Bird.h"
#include "vessa/GameSystem.h"

namespace game::map {

struct BirdNode : Node {
    Slot<Bird> bird;
    Slot<Spatial> spatial;
    Slot<Display> display;
};

class BirdSystem : public GameSystem<BirdNode> {
public:
    BirdSystem() : GameSystem(SystemPriorities::update) {}

private:
    void updateNode(BirdNode& node, double time) override;
};

} // namespace game::map
