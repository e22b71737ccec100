/*
 * Gives the island's scenes their common behaviour: a panel that shows which child to find, the
 * scene in which a hidden child is found, animal cards, gifts and reminders. load() fetches the
 * panel's art before the base class loads the scene, and loaded() connects the events and greets
 * the player. Stored events are the shared memory: they decide whether the panel appears, where a
 * found child sends the player and which cards are still on offer.
 */
#include "game/scenes/family/FamilyScene.h"

#include "engine/ShellApi.h"
#include "game/abilities/AddBalloon.h"
#include "game/abilities/characterAbilities.h"
#include "game/data/game/GameEvent.h"
#include "game/data/profile/ProfileData.h"
#include "game/data/scene/SceneData.h"
#include "game/dialog/Dialog.h"
#include "game/scene/afterwards.h"
#include "game/scene/giving.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/family/schoolStationary/popups/StationaryPopup.h"
#include "game/scenes/family/shared/popups/AnimalAlbum.h"
#include "game/util/CharUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/data/ascii.h"

#include <algorithm>

namespace game::family {

namespace {
// Joins a child's id and its event in both directions: "rob" is stored as "found_rob", and the
// panel cuts "found_rob" back to "rob".
constexpr std::string_view foundPrefix = "found_";
constexpr double finderHiddenX = -65, finderMargin = 20;
constexpr double jumpHeight = 250, runAwaySpeed = 250;
constexpr int mousseColor = 0x00CC51;

using N = FamilyNames;

// Who tells what is next in each place. Elsewhere, and after that, the island's memory does.
constexpr Host hosts[] = {
    {"scenes/family/intro/", "conductor", N::FOUND_ZAK, N::FOUND_OSCAR, "bye"},
    {"scenes/family/intro/", "conductor", N::FOUND_OSCAR},
    {"scenes/family/myHouseExt/", "rita", N::HOUSE_TRUE_FALSE},
    {"scenes/family/myHouse/", "rita", N::FOUND_ROB},
    {"scenes/family/myPets/", "judge", N::FOUND_RITA},
    {"scenes/family/schoolExt/", "caretaker", N::FOUND_AMBER},
    {"scenes/family/schoolMusicRoom/", "robin", N::FOUND_AMBER, N::FOUND_RITA},
    {"scenes/family/toyFactoryExt/", "toymaker", N::FOUND_AMBER},
    {"scenes/family/toyFactoryEntrance/", "packer", N::SORTED_TOYS, N::WON_CONVEYOR_GAME, GameEvent::DEFAULT},
    {"scenes/family/toyFactoryEntrance/", "paloma_blanca", N::FOUND_MILLIE},
    {"scenes/family/toyFactoryConveyor/", "paloma_blanca", N::FOUND_AMBER, N::WON_CONVEYOR_GAME},
    {"scenes/family/mallExt/", "driver", N::MET_FAMILY},
    {"scenes/family/mallExt/", "oscar", N::FOUND_MILLIE},
    {"scenes/family/mall/", "shopper", N::LOST_PHOTOS},
    {"scenes/family/mall/", "fenella", N::FOUND_PENNY},
    {"scenes/family/market/", "teacher", N::FOUND_PENNY},
    {"scenes/family/fair/", "gloria", "", N::FOUND_NEIL, "gotItem_baloon"},
    {"scenes/family/fair/", "gloria"},
    {"scenes/family/parkEntrance/", "kid1", "", N::ALL_KIDS_ARE_HAPPY},
    {"scenes/family/parkEntrance/", "gardener"},
    {"scenes/family/parkCaveExt/", "guard", N::CAVE_DOOR_OPEN},
    {"scenes/family/parkCave/", "player", N::CAVE_DOOR_OPEN, "gotItem_glow_stick", "still closed"}};

// Who still had something to give to the player, or to do for him, when he left.
constexpr Host waiting[] = {{"scenes/family/myHouse/", "rita", N::FOUND_ZAK, N::GAVE_STICKER_BOOK},
                            {"scenes/family/mall/", "fenella", "gotItem_camera", N::FOUND_PHOTOS},
                            {"scenes/family/market/", "farmerMan", "gotItem_yoghurt", N::ALL_STALLS_COMPLETE},
                            {"scenes/family/fair/", "painter", "gotItem_token", N::PAINTING_BY_COLOR}};
} // namespace

// Widens the camera's limits towards the shape of the viewport, by at most sideArt_ on either
// side. Limits of 1000 by 640 in a viewport of 1280 by 640 lack 280, so each side gets 140. With a
// sideArt_ of 100 the width ends at 1200. Limits that are wide enough stay as they are.
void FamilyScene::addCamera() {
    if (sideArt_ > 0 && sceneData->cameraLimits) {
        Rectangle& limits = *sceneData->cameraLimits;
        const Point view = shellApi->viewport();
        const double lacking = limits.height * view.x / view.y - limits.width,
                     side = std::clamp(lacking / 2, 0., sideArt_);
        limits = {limits.x - side, limits.y, limits.width + 2 * side, limits.height};
    }
    // Comes last, so that the base class finds the widened limits in sceneData.
    MoxRoredorScene::addCamera();
}

void FamilyScene::load() { loadFile("ui/hud/findKids.swf", {this, &FamilyScene::finderLoaded}, Url::Absolute); }

void FamilyScene::loaded() {
    MoxRoredorScene::loaded();
    // This handler is called for all events and picks out those that carry a card in their name.
    on("*", &FamilyScene::giveAnimalCard);
    answerEachGift(*this);
    on("give_sticker_book", &FamilyScene::giveStickerBook);
    on("open_stationary_list", &FamilyScene::openStationeryList);
    on("use_hair_mousse", &FamilyScene::dyeHair);
    on("change_skin_color", &FamilyScene::paintSkin);
    if (!findEvent_.empty()) on(findEvent_, &FamilyScene::hideFindPersonUI);
    addFindPersonUI();
    // The ability can outlast the item, so it is taken off unless the player has both.
    if (!holdsBalloon()) removeBalloon();
    if (!stored(FOUND_TRACY)) welcomeBack();
}

void FamilyScene::welcomeBack() {
    const Host host = hostOf(*this, waiting);
    // A character who still has business with the player comes before a reminder, but only when
    // the player is coming back.
    if (!host.id.empty() && comesBack(*this)) approach(character(host.id));
    else remind(*this, hostOf(*this, hosts));
}

Story FamilyScene::giveStickerBook() { await(nobodyWantsIt(*this)); }

Story FamilyScene::openStationeryList() { await(open<StationaryPopup>()->removed); }

void FamilyScene::dyeHair() { player().keepWearing(SkinUtils::HAIR_COLOR, mousseColor); }

void FamilyScene::paintSkin() {
    player().keepWearing(SkinUtils::SKIN_COLOR, oneOf({0x00CC33, 0x0099FF, 0xCC99FF, 0xFF6666, 0xFFCC33}));
}

// --- the finder panel

void FamilyScene::finderLoaded(const Ref<Clip>& art) {
    // Missing art leaves finder_ empty, which the other panel methods check. The scene loads
    // either way.
    if (const Ref<Clip> panel = art ? art->child<Clip>("content") : nullptr) {
        const Point size = art->size();
        // The panel lies over the scene, so it must let presses through.
        panel->setPointerEnabled(false);
        panel->setPointerChildren(false);
        finder_ = addArt(panel, overlayContainer);
        finder_.stayAwake();
        // Starts well off the left edge, where it stays until addFindPersonUI() slides it in.
        finder_.put({-2 * size.x, shellApi->viewportHeight - size.y - finderMargin});
    }
    MoxRoredorScene::load();
}

void FamilyScene::addFindPersonUI() {
    // Nothing slides in when the scene hides no child or the child has been found already.
    if (!finder_ || findEvent_.empty() || stored(findEvent_)) return;
    // The rest of the event names the frame: "found_rob" stops the panel at "rob". The event must
    // begin with the prefix, as its length is cut off unchecked.
    finder_.stop(findEvent_.substr(foundPrefix.size()));
    finder_.move(1, {.x = 0, .ease = Ease::QuadIn});
}

void FamilyScene::hideFindPersonUI() {
    if (finder_) finder_.move(1, {.x = finderHiddenX, .ease = Ease::QuadIn});
}

// --- the hidden children

Story FamilyScene::lookForKid(std::string kidId, Reveal reveal) {
    // The child may be a variant that an event has only just called for.
    Character kid;
    while (true) {
        // Each pass waits one frame longer than the one before, so a child that is long in coming
        // is looked up less and less often.
        ++lookTime_;
        kid = character(kidId);
        // A child that doesn't jump out of something stays invisible until it shows itself below.
        if (kid && !reveal.jumpFrom) kid.setAlpha(0);
        // A child at (0, 0) counts as not placed yet, and the search goes on.
        if (kid && (kid.x() > 0 || kid.y() > 0)) break;
        for (int frame = 0; frame < lookTime_; ++frame) await(Done::nextFrame());
    }

    // Input and camera stay locked until the story ends, unless the reveal asks for an earlier
    // release.
    ScopedLock locked = blockInput() + lockCamera(kid);
    removeHint(kid);
    const Place from = reveal.jumpFrom.value_or(kid);
    // A child who can't jump that high shows itself all the same.
    await(any(kid.walkTo({from.x, from.y - jumpHeight}), wait(2)));
    kid.setAlpha(1);
    kid.toFront();
    await(kid.say(reveal.line));
    // The hint about the next child is spoken before the controls can be released, so the player
    // can't walk away from it.
    await(sendOn(kid));

    if (reveal.unlockControls) locked.release();
    const Place goal = reveal.runTo.value_or(kid);
    const WalkOptions running{.dropThrough = true, .speed = runAwaySpeed};
    const Done gone = reveal.stays ? kid.walkTo(goal, running) : walkOff(kid, goal, running);
    // Stored when the run has begun but before it is awaited, so the find counts while the child
    // is still on its way.
    store(std::string(foundPrefix) + kidId);
    await(gone);
}

Done FamilyScene::sendOn(const Character& kid) const {
    const Ref<Dialog> lines = kid ? kid->get<Dialog>() : nullptr;
    // The order matters: the child says the first line it has for someone not yet found, and no
    // more than one. Without such a line the result is already done, and the caller goes straight
    // on.
    for (const std::string hidden : {"rob", "rita", "amber", "millie", "penny", "neil", "tracy"})
        if (lines && lines->getDialog("find_" + hidden) && !stored(std::string(foundPrefix) + hidden))
            return kid.say("find_" + hidden);
    return Done::already();
}

Story FamilyScene::invite(Character speaker, std::string line) {
    const Ref<Dialog> dialog = speaker ? speaker->get<Dialog>() : nullptr;
    if (!dialog) co_return;
    // Other lines may replace this one while it is spoken, and the permission ends with it. A
    // speaker without a dialog is passed over.
    dialog->allowOverwrite = true;
    await(speaker.say(line));
    dialog->allowOverwrite = false;
}

// --- the animal cards

void FamilyScene::setupAnimalCard(std::string_view clipName, const std::string& cardId) {
    const Thing picture = clip(clipName);
    // A card that was gained earlier must not be on offer again, so its picture goes.
    if (stored(cardId)) remove(picture);
    else if (picture) offerAnimalCard(picture, cardId);
}

Story FamilyScene::offerAnimalCard(Thing picture, std::string cardId) {
    picture.play();
    await(picture.reached());
    // The picture goes as soon as the player has reached it, and the card is stored before
    // anything is shown.
    remove(picture);
    store(cardId);
    showAnimalCard(cardId);
}

Story FamilyScene::giveAnimalCard(std::string event) {
    constexpr std::string_view prefix = "getanimalcard_"; // In any case of letters.
    // The lowered copy serves for the comparison alone. The id is cut from the event itself and
    // keeps its letters: "getAnimalCard_polly_the_panda" gives "polly_the_panda".
    if (!toLower(event).starts_with(prefix)) co_return;
    const std::string cardId = event.substr(prefix.size());
    // Stored before the waits, so the card counts even while someone is still talking.
    store(cardId);
    await(silence(*this));
    await(showAnimalCard(cardId));
}

Story FamilyScene::showAnimalCard(std::string cardId) {
    await(showCard(cardId));
    // Waits until the album is gone, so whoever awaits this story goes on after the player has
    // closed it.
    await(open<AnimalAlbum>(cardId)->removed);
}

// --- the balloon

bool FamilyScene::holdsBalloon() const {
    const auto isBalloon = [](const Xml& ability) { return ability.attribute("id") == "purpleBalloon"; };
    // The item alone isn't enough: the profile must also list the ability "purpleBalloon".
    return has(BALLOON) && std::ranges::any_of(shellApi->currentProfile()->specialAbilityDatas, isBalloon);
}

void FamilyScene::removeBalloon() {
    if (player()) CharUtils::removeSpecialAbilityByClass(player(), classOf<AddBalloon>, true);
}

} // namespace game::family
