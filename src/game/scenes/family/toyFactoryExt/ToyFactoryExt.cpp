/*
 * Keeps the player from the factory gate until the matching game is passed, then lets Paloma
 * Blanca walk away. A later visit removes her at once.
 */
#include "game/scenes/family/toyFactoryExt/ToyFactoryExt.h"

#include "engine/ShellApi.h"
#include "game/scene/staging.h"

namespace game::family {

void ToyFactoryExt::loaded() {
    FamilyScene::loaded();
    if (stored("passed_L1S4_matchcard_BG")) remove(character("paloma_blanca"));
    else guard_ = keepOut({.line = {.rightOf = 730}, .backTo = {500, 990}, .guard = "paloma_blanca"});
}

void ToyFactoryExt::finishedActivity(const ActivityResult& result) {
    // The guard's story doubles as the state: once cancelled, another passed game opens nothing.
    if (guard_.isOver() || !result.passed) return;
    guard_.cancel();
    openGate();
}

Story ToyFactoryExt::openGate() {
    const Character paloma = character("paloma_blanca");
    const auto locked = blockInput();
    celebrate();
    await(paloma.say("popupClosed"));
    await(walkOff(paloma, {shellApi->viewportWidth + 30, 970}, {.speed = 240}));
}

} // namespace game::family
