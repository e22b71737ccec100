#pragma once
#include "game/cards/CardContentView.h"

namespace game::future {

// A scout's felt, with the badges that the player has earned.
class BadgeView : public CardContentView {
private:
    void build(CardItem& card) override;
};

} // namespace game::future
