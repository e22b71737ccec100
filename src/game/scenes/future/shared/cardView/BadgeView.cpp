#include "game/scenes/future/shared/cardView/BadgeView.h"

namespace game::future {

void BadgeView::build(CardItem&) {
    for (const std::string badge : {"camping_badge", "compass_badge", "fire_making_badge"})
        clip("badges." + badge).show(has(badge));
}

} // namespace game::future
