#include "game/scenes/ice/IceScene.h"

#include "game/dialog/CharacterDialogSystem.h"
#include "game/scene/afterwards.h"
#include "game/scene/giving.h"
#include "game/scene/reminding.h"
#include "game/scene/tapping.h"
#include "game/scenes/ice/shared/popups/PDA.h"
#include "game/util/EntityUtils.h"

namespace game::ice {

namespace {
using N = IceNames;

constexpr Host hosts[] = {
    {"scenes/ice/survivalInt/", "major", N::SURVIVAL_SKILLS, "", "failed_test"},
    {"scenes/ice/observatoryInt/", "npc", N::SEEN_YETIS_ACTIONS, "pink_yeti_seen"},
    {"scenes/ice/observatoryInt/", "npc", "found_all_presents", N::SEEN_YETIS_ACTIONS},
    {"scenes/ice/geographyInt/", "npc", "labelled_map", "", "sorry"},
    {"scenes/ice/geographyInt/", "npc", N::MAP_READING_SKILLS},
    {"scenes/ice/toTheRescueInt/", "char1", N::FIND_MISSING_CLOTHES},
    {"scenes/ice/toTheRescueInt/", "char3", "gotItem_50_ice_dollars"},

    // A yeti says what he wants to whoever has it.
    {.folder = "scenes/ice/observatoryExt/", .id = "pink", .since = "hasItem_ice_skates"},
    {.folder = "scenes/ice/observatoryExt/", .id = "red", .since = "hasItem_chess_board"},
    {.folder = "scenes/ice/observatoryExt/", .id = "green", .since = "hasItem_trampoline"},
    {.folder = "scenes/ice/observatoryExt/", .id = "blue", .since = "hasItem_pencil_and_paper"},
    {.folder = "scenes/ice/observatoryExt/", .id = "brown", .since = "hasItem_drum"},

    // The penguins know the way to the next place, which is no news for whoever has done what waits there.
    {"scenes/ice/findTheSpyExt/", "south", N::SURVIVAL_SKILLS},
    {"scenes/ice/survivalExt/", "south", N::WILDLIFE_SKILLS},
    {"scenes/ice/observatoryExt/", "south", N::MAP_READING_SKILLS},
    {"scenes/ice/geographyExt/", "south", N::RESCUE_SKILLS},
    {"scenes/ice/toTheRescueExt/", "south", N::DETECTIVE_SKILLS},
    {"scenes/ice/scienceLab/", "south", N::DIRECTION_SKILLS},
    {.folder = "scenes/ice/caves/", .id = "north", .since = N::SAW_SUMMER}};
} // namespace

void IceScene::loaded() {
    MoxRoredorScene::loaded();
    answerEachGift(*this);
    on("use_*", &IceScene::useTool);
    on(PDA_GOOD_WORK, &IceScene::praise);
    welcomeBack();
}

Story IceScene::welcomeBack() {
    await(wait(0.5)); // Al may call now, for what was done last time.
    if (!usingPDA) await(remind(*this, hostOf(*this, hosts)));
}

Story IceScene::usePda(PdaTalk talk) {
    if (std::exchange(usingPDA, true)) co_return;
    pdaGone_ = Done();
    {
        const auto held = lockAvatar() + blockApproaches();
        await(allSaid());
        const auto pda = open<PDA>(std::move(talk));
        await(pda->removed);
        usingPDA = false;
        closedPda(*pda);
        if (pda->goodWork) await(showCard(ICE_ISLAND_TRAINING));
    }
    pdaGone_.finish();
}

Story IceScene::allSaid() {
    await(cardsLanded()); // Some lines wait until their card has been shown,
    await(wait(0.1));     // and whoever it has interrupted goes on a moment later.
    await(silence(*this));
    await(cardsLanded()); // Other cards wait until the line has ended.
}

Story IceScene::praise() { await(usePda({.startingDialogId = PDA::GOOD_WORK, .endingDialogId = PDA::GOOD_WORK})); }

Story IceScene::useTool(std::string) { return nobodyWantsIt(*this); }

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
