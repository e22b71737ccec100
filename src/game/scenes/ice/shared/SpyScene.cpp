#include "game/scenes/ice/shared/SpyScene.h"

namespace game::ice {

void SpyScene::loaded() {
    IceScene::loaded();
    on("over_and_out", &SpyScene::removeFindSpyEvents);
    task("talked_to_all_suspects", "found_the_spy", &SpyScene::report);
}

Story SpyScene::question(std::string id, int suspect) {
    const std::string talked = TALKED_TO_CHAR + std::to_string(suspect);
    while (!stored("found_the_spy")) {
        await(character(id).lineEnds());
        if (!stored(talked)) store(talked);
    }
}

Story SpyScene::report() { await(usePda({.endingDialogId = "well done"})); }

void SpyScene::removeFindSpyEvents() {
    for (int suspect = 1; suspect <= 5; ++suspect) forget(TALKED_TO_CHAR + std::to_string(suspect));
}

} // namespace game::ice
