/*
 * Declares the node and system that check a Spatial against a Proximity, with ListIteratingSystem
 * as the base instead of GameSystem.
 */
#pragma once
#include "game/components/motion/Proximity.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct ProximityNode : Node {
    Slot<Spatial> currentLoc;
    Slot<Proximity> proximity;
};

class ProximitySystem : public ListIteratingSystem<ProximityNode> {
public:
    ProximitySystem() : ListIteratingSystem(SystemPriorities::update) {}

private:
    void updateNode(ProximityNode&, double time) override;
};

} // namespace game
