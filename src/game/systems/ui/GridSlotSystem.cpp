/*
 * Takes each slot's pending task once, then signals a deactivation or places the entity, with
 * scaling and a signal on activation.
 */
#include "game/systems/ui/GridSlotSystem.h"

namespace game {

void GridSlotSystem::updateNode(GridSlotNode& node, double) {
    GridSlot& slot = *node.gridSlot;
    const GridSlot::Pending work = std::exchange(slot.pending, GridSlot::Nothing);
    if (work == GridSlot::Nothing) return;
    if (work == GridSlot::Deactivate) return slot.onDeactivated.dispatchInTurns(*node.entity);

    const Rectangle& rect = slot.slot->rect;
    node.spatial->setPosition({rect.x + rect.width * slot.offsetXPercent, rect.y + rect.height * slot.offsetYPercent});
    if (work != GridSlot::Activate) return;
    // Fits the width: an entity 50 wide in a slot of 100 gets scale 2. The width test prevents
    // division by zero.
    if (std::exchange(slot.resize, false) && node.edge->unscaled.width > 0)
        node.spatial->setScale(rect.width / node.edge->unscaled.width);
    slot.onActivated.dispatchInTurns(*node.entity);
}

} // namespace game
