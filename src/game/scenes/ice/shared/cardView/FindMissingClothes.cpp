/*
 * Shows a check mark on the card for each of six clothes whose "gotItem_" event is stored; the
 * clips are named after the items.
 */
#include "game/scenes/ice/shared/cardView/FindMissingClothes.h"

#include "game/scenes/ice/IceEvents.h"

namespace game::ice {

void FindMissingClothes::build(CardItem&) {
    using N = IceNames;
    for (const std::string item : {N::SMALL_SNOWSUIT, N::BIG_SNOWSUIT, N::WARM_JACKET, N::LONG_SCARF, N::SHORT_SCARF,
                                   N::HIKING_BOOTS})
        clip("checks." + item).show(stored("gotItem_" + item));
}

} // namespace game::ice
