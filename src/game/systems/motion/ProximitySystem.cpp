/*
 * Signals when a position enters or leaves a spot, and stays quiet while the answer matches the
 * stored one.
 */
#include "game/systems/motion/ProximitySystem.h"

namespace game {

void ProximitySystem::updateNode(ProximityNode& node, double) {
    Proximity& spot = *node.proximity;
    const bool inside = spot.contains(node.currentLoc->position());
    if (inside == std::exchange(spot.isInside, inside)) return;
    (inside ? spot.entered : spot.exited).dispatchInTurns(*node.entity);
}

} // namespace game
