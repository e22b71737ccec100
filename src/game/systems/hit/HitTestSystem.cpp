/*
 * Turns changes in a hit's list of ids into signals, by searching each of two snapshots for the
 * ids of the other.
 */
#include "game/systems/hit/HitTestSystem.h"

namespace game {

void HitTestSystem::updateNode(HitTestNode& node, double) {
    HitTest& test = *node.hitTest;
    if (test.hitIds == node.hits->entities) return;
    // Both lists are copies, and the new one is stored before the first signal, so a listener may
    // change either component without disturbing the loops.
    const std::vector<std::string> now = node.hits->entities, before = std::exchange(test.hitIds, now);
    test.hit = !now.empty();
    for (const std::string& id : now)
        if (std::ranges::find(before, id) == before.end()) test.onEnter.dispatchInTurns(*node.entity, id);
    for (const std::string& id : before)
        if (std::ranges::find(now, id) == now.end()) test.onExit.dispatchInTurns(*node.entity, id);
}

} // namespace game
