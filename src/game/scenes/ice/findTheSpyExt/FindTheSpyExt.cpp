/*
 * Has Al call on the first visit only: FIND_THE_SPY is stored before usePda() starts, and later
 * visits return early.
 */
#include "game/scenes/ice/findTheSpyExt/FindTheSpyExt.h"

namespace game::ice {

void FindTheSpyExt::loaded() {
    SpyScene::loaded();
    if (stored(FIND_THE_SPY)) return;
    store(FIND_THE_SPY);
    usePda({.startingDialogId = "hello"});
}

} // namespace game::ice
