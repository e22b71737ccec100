/*
 * Each animal's clip and its two events go to draw(), and where that returns true the icon is
 * hidden.
 */
#include "game/scenes/film/shared/AnimalsContentView.h"

namespace game::film {

void AnimalsContentView::build(CardItem& card) {
    for (const std::string animal : ANIMALS)
        if (draw(card, "content." + animal + "_line", animal + "_delivered", animal + "_shown"))
            clip("content." + animal + "_icon").hide();
}

} // namespace game::film
