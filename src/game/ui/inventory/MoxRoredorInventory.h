#pragma once
#include "game/ui/inventory/Inventory.h"

namespace game {

// This edition's inventory: the cards of the current island, and those of the learning games.
class MoxRoredorInventory : public Inventory {
public:
    static constexpr char GAME[] = "games";
    using Inventory::Inventory;

protected:
    void createPages() override {
        createInventoryPage(ISLAND, "Island", EMPTY_ISLAND_CARDS_MESSAGE);
        createInventoryPage(GAME, "", text("shared.inventory.noGameCards"));
    }
};

} // namespace game
