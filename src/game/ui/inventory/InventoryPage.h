#pragma once
#include "game/cards/CardItem.h"
#include "game/data/item/CardSet.h"

namespace game {

// One tab's worth of the inventory.
struct InventoryPage {
    std::string id; // Also that of its tab and, except for "island", of the card set that it lists.
    std::string tabTitle;
    std::string emptyMessage; // HTML.

    // These are filled when the page is first shown.
    std::vector<CardSet> cardSets = {};
    std::vector<Ref<CardItem>> cards = {};

    double savedGridPercent = 0; // The scroll position, from 0 to 1.
};

} // namespace game
