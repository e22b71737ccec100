#pragma once
// Builds a grid that shows any number of items with a small, fixed set of entities:
//
//     grid = GridScrollableCreator::create(frame, cardBounds, this, {.rows = 2});
//     for (const Ref<Entity>& card : cards)
//         GridScrollableCreator::addSlotEntity(grid, card, cardBounds, {this, &Album::fill}, {this, &Album::hide});
//     grid->get<GridControlScrollable>()->createSlots(itemCount);
//     grid->get<Ratio>()->setDecimal(0.5); // Scrolls to the middle.

#include "game/components/ui/GridControlScrollable.h"
#include "game/gameNamespace.h"
#include "platform/base/Callback.h"
#include "platform/base/geometry.h"
#include "vessa/Entity.h"

namespace engine {
class Group;
}

namespace game::GridScrollableCreator {

struct Options {
    int columns = 0, rows = 0; // 0 for as many as fit; one of the two must be given.
    double slotBuffer = 10;
    bool horizontal = true;
    double margin = 0; // Narrows the layout at both ends of the scroll axis. Slots under the margins stay visible.
    std::string id = "gridControl";
};
// Slots have the proportions of `sampleSlot`. Without a group, the caller adds the entity and the systems.
Ref<Entity> create(const Rectangle& frame, const Rectangle& sampleSlot, Group* group, const Options& options);

// Puts an entity, which its owner has added to a group, into the grid's pool. It sleeps until a slot needs it.
Ref<Entity> addSlotEntity(const Ref<Entity>& grid, const Ref<Entity>& entity, const Rectangle& unscaledBounds,
                          Callback<Entity&> onActivated = {}, Callback<Entity&> onDeactivated = {});

} // namespace game::GridScrollableCreator
