#pragma once
#include "game/components/ui/GridControlScrollable.h"
#include "vessa/Entity.h"

namespace game {

// An entity that shows one slot of a scrollable grid at a time.
class GridSlot : public Component {
public:
    int index = -1; // The index of the item that it shows.
    std::string id; // Free for the owner's use.
    Ref<RectSlot> slot;
    double offsetXPercent = 0.5, offsetYPercent = 0.5; // Where in the slot the entity's origin goes.

    // The owner fills the entity when it is activated, and hides it or puts it to sleep when it is deactivated.
    Signal<Entity&> onActivated, onDeactivated;

    // The work that the GridSlotSystem will do next.
    enum Pending : uint8_t { Nothing, Activate, Deactivate, Reposition };
    Pending pending = Nothing;
    bool resize = false; // The next activation scales the entity to the slot's width.
};

} // namespace game
