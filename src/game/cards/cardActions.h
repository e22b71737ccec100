#pragma once
#include "game/cards/CardItem.h"

namespace game {

class CardGroup;

// Carries out one action of a card's button. One that lacks what it needs does nothing.
void runCardAction(CardGroup&, CardItem&, const CardAction&);

bool isCardActionType(std::string_view type);

} // namespace game
