/*
 * Shows or hides three badges on the felt, depending on whether the player has them.
 */
#include "game/scenes/future/shared/cardView/BadgeView.h"

#include "game/scenes/future/FutureEvents.h"

namespace game::future {

void BadgeView::build(CardItem&) {
    for (const std::string badge : {FutureNames::CAMPING, FutureNames::COMPASS, FutureNames::FIRE_MAKING_BADGE})
        clip("badges." + badge).show(has(badge));
}

} // namespace game::future
