#pragma once
#include "game/cards/CardItem.h"

namespace engine {
class ShellApi;
}

namespace game {

// Evaluates the card's conditions against the state of the game, in the order of its file.
void determineConditionals(CardItem&, ShellApi&);

bool isCardConditionType(std::string_view type);

} // namespace game
