/*
 * Each button's check mark and its two events go to draw(), and where that returns true the icon
 * is hidden.
 */
#include "game/scenes/film/shared/ButtonContentView.h"

namespace game::film {

void ButtonContentView::build(CardItem& card) {
    for (const std::string button : BUTTONS)
        if (draw(card, "content." + button + "_check", button + "_found", button + "_shown"))
            clip("content." + button + "_icon").hide();
}

} // namespace game::film
