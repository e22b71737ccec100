/*
 * Each clip is a piece of the cover, shown until the event of the same name is stored.
 */
#include "game/scenes/film/shared/TrexContentView.h"

namespace game::film {

void TrexContentView::build(CardItem&) {
    for (const std::string part : TREX_PARTS) clip("content." + part).show(!stored(part));
}

} // namespace game::film
