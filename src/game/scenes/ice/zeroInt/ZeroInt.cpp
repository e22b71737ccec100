/*
 * Passes two clothing items and the clothes search to setUpItems.
 */
#include "game/scenes/ice/zeroInt/ZeroInt.h"

namespace game::ice {

void ZeroInt::loaded() {
    IceScene::loaded();
    setUpItems({SMALL_SNOWSUIT, SHORT_SCARF}, FIND_MISSING_CLOTHES);
}

} // namespace game::ice
