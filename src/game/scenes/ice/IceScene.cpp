#include "game/scenes/ice/IceScene.h"

#include "engine/ShellApi.h"
#include "game/data/scene/SceneData.h"
#include "game/dialog/CharacterDialogSystem.h"
#include "game/scene/giving.h"
#include "game/scene/reminding.h"
#include "game/scene/tapping.h"
#include "game/scenes/ice/shared/popups/PDA.h"
#include "game/util/EntityUtils.h"

namespace game::ice {

namespace {
using N = IceNames;

constexpr Host hosts[] = {{"scenes/ice/survivalInt/", "major", N::SURVIVAL_SKILLS},
                          {"scenes/ice/observatoryInt/", "npc", N::WILDLIFE_SKILLS},
                          {"scenes/ice/geographyInt/", "npc", N::MAP_READING_SKILLS},
                          {"scenes/ice/toTheRescueInt/", "char3", N::RESCUE_SKILLS},
                          {"scenes/ice/scienceLab/", "may", N::DETECTIVE_SKILLS}};

// Elsewhere the penguins know it, and while the player looks for clothes, only the list does.
Host guideIn(const IceScene& scene) {
    if (const Host host = hostOf(scene, hosts); !host.folder.empty()) return host;
    if (scene.stored(N::SAW_SUMMER)) return {.id = "north"};
    const bool looksForClothes = scene.stored(N::FIND_MISSING_CLOTHES) && !scene.stored(N::RETURNED_ALL_CLOTHES);
    return {.id = looksForClothes ? "" : "south"};
}
} // namespace

void IceScene::loaded() {
    MoxRoredorScene::loaded();
    answerEachGift(*this);
    on(PDA_GOOD_WORK, &IceScene::praise);
    remind(*this, guideIn(*this));
}

Story IceScene::usePda(PdaTalk talk) {
    if (std::exchange(usingPDA, true)) co_return;
    pdaGone_ = Done();
    {
        const auto held = lockAvatar() + blockApproaches();
        const auto pda = open<PDA>(std::move(talk));
        await(pda->removed);
        usingPDA = false;
        closedPda(*pda);
        if (pda->goodWork) await(showCard(ICE_ISLAND_TRAINING));
    }
    pdaGone_.finish();
}

void IceScene::praise() { usePda({.startingDialogId = PDA::GOOD_WORK, .endingDialogId = PDA::GOOD_WORK}); }

void IceScene::finishedActivity(const ActivityResult& result) {
    if (!result.passed) return;
    const std::string passed = "passed_" + result.lesson;
    for (const DialogNode& node : systemManager->getNodeList<DialogNode>())
        if (node.dialog->current && node.dialog->current->event == passed) return approach(Thing(node.entity));
}

Story IceScene::getStar(bool gold, int number) {
    const Done earlier = lastStar_, gone;
    lastStar_ = gone;
    await(earlier);
    await(pdaGone_);
    await(MoxRoredorScene::getStar(gold, number));
    gone.finish();
    whoGaveItGoesOn();
}

// The penguins know the way to the next place.
void IceScene::whoGaveItGoesOn() {
    constexpr double beside = 300;
    for (const char* penguin : {"south", "north"})
        if (const Thing giver = thing(penguin); giver && EntityUtils::distanceBetween(player(), giver) < beside)
            character(penguin).sayCurrent();
}

} // namespace game::ice
