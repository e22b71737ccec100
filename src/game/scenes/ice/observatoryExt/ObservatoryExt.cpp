/*
 * Waits for the player to bring each yeti the one present he wishes for, and sends him out of the
 * scene with it. The wishes start only when SEEN_YETIS_ACTIONS is stored, which ObservatoryInt
 * does after the last question. Apart from that, the skidoo event switches "skiStop" on and ends
 * the guard's keepOut().
 */
#include "game/scenes/ice/observatoryExt/ObservatoryExt.h"

#include "game/data/scene/SceneData.h"
#include "game/scene/giving.h"
#include "game/scene/staging.h"

namespace game::ice {

namespace {
using N = IceNames;

constexpr std::pair<const char*, const char*> presents[] = {{"pink", N::ICE_SKATES},
                                                            {"red", N::CHESS_BOARD},
                                                            {"green", N::TRAMPOLINE},
                                                            {"blue", N::PENCILE_AND_PAPER},
                                                            {"brown", N::DRUM}};
} // namespace

void ObservatoryExt::loaded() {
    constexpr char SKIDOO[] = "skidoo_1";
    IceScene::loaded();
    if (stored(SEEN_YETIS_ACTIONS))
        for (const auto& [yeti, present] : presents) cheerUp(yeti, present);
    // The five stories run at the same time, so the presents can be given in any order.
    task(ALL_YETIS_HAPPY, WILDLIFE_SKILLS, &ObservatoryExt::praise);

    clip("skiStop").stop(stored(SKIDOO) ? "on" : "off");
    on(SKIDOO, &ObservatoryExt::openWay);
    keepOut({.line = {.rightOf = 2190}, .backTo = {1960, 430}, .guard = "south", .until = SKIDOO});
}

Story ObservatoryExt::cheerUp(std::string id, std::string present) {
    const Character yeti = character(id);
    if (stored(id + YETI_HAPPY)) {
        remove(yeti);
        co_return;
    }
    await(wishes(yeti, {.item = present, .refusal = "no *"}));
    // The goal lies 100 beyond the right edge, at his own height, so he is out of sight when he
    // arrives.
    await(walkOff(yeti, {sceneData->bounds->right() + 100, yeti.y()}));
}

} // namespace game::ice
