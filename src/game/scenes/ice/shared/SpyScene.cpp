#include "game/scenes/ice/shared/SpyScene.h"

namespace game::ice {

void SpyScene::loaded() {
    IceScene::loaded();
    on("over_and_out", &SpyScene::removeFindSpyEvents);
    task("talked_to_all_suspects", "found_the_spy", &SpyScene::report);
    if (stored("found_the_spy") && !stored(OBSERVATIONAL_SKILLS)) player().say("knows"); // What to do next.
    else if (stored("find_the_spy")) countSuspects();
}

Story SpyScene::question(std::string id, int suspect) {
    const std::string talked = TALKED_TO_CHAR + std::to_string(suspect);
    while (!stored("found_the_spy")) {
        await(character(id).lineEnds());
        if (stored(talked)) continue;
        store(talked);
        countSuspects();
    }
}

// The player says how many he has asked, and how many are left.
void SpyScene::countSuspects() {
    int asked = 0;
    for (int suspect = 1; suspect <= SUSPECTS; ++suspect) asked += stored(TALKED_TO_CHAR + std::to_string(suspect));
    if (asked < SUSPECTS && !stored("found_the_spy")) player().say("asked_" + std::to_string(asked));
}

Story SpyScene::report() { await(usePda({.endingDialogId = "well done"})); }

void SpyScene::removeFindSpyEvents() {
    for (int suspect = 1; suspect <= SUSPECTS; ++suspect) forget(TALKED_TO_CHAR + std::to_string(suspect));
}

} // namespace game::ice
