#pragma once
#include "game/cards/CardContentView.h"

namespace game::tropical {

// What Bob-a-Job writes to the player.
class Letter : public CardContentView {
    void build(CardItem&) override;
};

} // namespace game::tropical
