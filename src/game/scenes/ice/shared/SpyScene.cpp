#include "game/scenes/ice/shared/SpyScene.h"

namespace game::ice {

void SpyScene::loaded() {
    IceScene::loaded();
    on(OVER_AND_OUT, &SpyScene::removeFindSpyEvents);
    on("update", &SpyScene::countSuspects);
    task(TALKED_TO_ALL_SUSPECTS, FOUND_THE_SPY, &SpyScene::report);
    if (stored(FOUND_THE_SPY) && !stored(OBSERVATIONAL_SKILLS)) player().say("knows"); // What to do next.
    else if (stored(FIND_THE_SPY)) countSuspects();
}

Story SpyScene::question(std::string id, int suspect) {
    const std::string talked = TALKED_TO_CHAR + std::to_string(suspect);
    while (!stored(FOUND_THE_SPY)) {
        await(character(id).lineEnds());
        if (stored(talked)) continue;
        store(talked);
        announce("update");
    }
}

// The player says how many he has asked, and how many are left.
void SpyScene::countSuspects() {
    int asked = 0;
    for (int suspect = 1; suspect <= SUSPECTS; ++suspect) asked += stored(TALKED_TO_CHAR + std::to_string(suspect));
    if (asked < SUSPECTS && !stored(FOUND_THE_SPY)) player().say("asked_" + std::to_string(asked));
}

Story SpyScene::report() { await(usePda({.endingDialogId = "well done"})); }

void SpyScene::removeFindSpyEvents() {
    for (int suspect = 1; suspect <= SUSPECTS; ++suspect) forget(TALKED_TO_CHAR + std::to_string(suspect));
}

} // namespace game::ice
