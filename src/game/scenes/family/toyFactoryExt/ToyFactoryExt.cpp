#include "game/scenes/family/toyFactoryExt/ToyFactoryExt.h"

#include "engine/ShellApi.h"

namespace game::family {

void ToyFactoryExt::loaded() {
    FamilyScene::loaded();
    if (stored("passed_L1S4_matchcard_BG")) remove(character("paloma_blanca"));
    else guard_ = guardGate();
}

Story ToyFactoryExt::guardGate() {
    while (true) {
        await(player().passes({.rightOf = 730}));
        const auto locked = lockControls();
        await(player().walkTo({500, 990}, {.face = Facing::Right}));
        character("paloma_blanca").sayCurrent();
    }
}

void ToyFactoryExt::finishedActivity(const std::string& lesson) {
    if (!guard_ || !stored("passed_" + lesson)) return;
    std::exchange(guard_, {})->cancel();
    openGate();
}

Story ToyFactoryExt::openGate() {
    const Character paloma = character("paloma_blanca");
    const auto locked = blockInput();
    celebrate(false);
    await(paloma.say("popupClosed"));

    await(paloma.walkTo({shellApi->viewportWidth + 30, 970}, {.speed = 240}));
    remove(paloma);
    returnControls();
}

} // namespace game::family
