#include "game/scenes/ice/findTheSpyExt/FindTheSpyExt.h"

namespace game::ice {

void FindTheSpyExt::loaded() {
    SpyScene::loaded();
    for (int suspect = 1; suspect <= 3; ++suspect) question("char" + std::to_string(suspect), suspect);
    if (stored(FIND_THE_SPY)) return;
    store(FIND_THE_SPY);
    usePda({.startingDialogId = "hello"});
}

} // namespace game::ice
