#pragma once
#include "game/cards/CardContentView.h"

namespace game::ice {

// The explorers' list, on which each piece that the player has ever found is ticked.
class FindMissingClothes : public CardContentView {
private:
    void build(CardItem& card) override;
};

} // namespace game::ice
