/*
 * Hands each prop's check mark to draw(), with its gotItem_ event rather than what the player
 * carries now.
 */
#include "game/scenes/film/shared/MissingPropsContentView.h"

namespace game::film {

void MissingPropsContentView::build(CardItem& card) {
    for (const std::string prop : PROPS) draw(card, "content." + prop + "_check", "gotItem_" + prop, prop + "_shown");
}

} // namespace game::film
