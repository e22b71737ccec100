#include "game/scenes/ice/shared/SpyScene.h"

#include "game/scene/afterwards.h"

namespace game::ice {

void SpyScene::loaded() {
    IceScene::loaded();
    on(OVER_AND_OUT, &SpyScene::removeFindSpyEvents);
    on(TALKED_TO_CHAR + std::string("*"), &SpyScene::countSuspects);
    task(TALKED_TO_ALL_SUSPECTS, FOUND_THE_SPY, &SpyScene::report);
    if (stored("gotItem_ice_cream")) return;          // Her secret has been paid for.
    if (stored(FOUND_THE_SPY)) player().say("knows"); // What to do next.
    else if (stored(FIND_THE_SPY)) countSuspects();
}

// When the suspect has answered, the player says how many he has asked, and how many are left.
Story SpyScene::countSuspects() {
    await(silence(*this));
    int asked = 0;
    for (int suspect = 1; suspect <= SUSPECTS; ++suspect) asked += stored(TALKED_TO_CHAR + std::to_string(suspect));
    if (asked < SUSPECTS && !stored(FOUND_THE_SPY)) player().say("asked_" + std::to_string(asked));
}

Story SpyScene::report() { await(usePda({.endingDialogId = "well done"})); }

void SpyScene::removeFindSpyEvents() {
    for (int suspect = 1; suspect <= SUSPECTS; ++suspect) forget(TALKED_TO_CHAR + std::to_string(suspect));
}

} // namespace game::ice
