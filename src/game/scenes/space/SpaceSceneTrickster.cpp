/*
 * Prepares the trickster of a scene, sends it after the player, and lets the player catch it once
 * it is foiled. setUpTrickster comes first, since the other steps work on the trickster and
 * tricksterId_ that it sets. A scene names the foiling item through foilTricksterWith; when that
 * item arrives, foilTrickster stores the event, and showTricksterHud slides in the detector and
 * makes the trickster catchable. Five taps then start captureTrickster, which empties the
 * trickster handle at its end. The stored foiled and caught events let a later visit pick up at
 * the right stage.
 */
#include "engine/ShellApi.h"
#include "engine/components/Interaction.h"
#include "engine/components/Motion.h"
#include "engine/util/PlatformUtils.h"
#include "engine/util/Utils.h"
#include "game/abilities/AddMotionBlur.h"
#include "game/abilities/SpecialAbilityData.h"
#include "game/abilities/characterAbilities.h"
#include "game/components/hit/colliders.h"
#include "game/components/hit/hits.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/Destination.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionTarget.h"
#include "game/data/scene/SceneData.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/afterwards.h"
#include "game/scene/giving.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/space/SpaceScene.h"
#include "game/scenes/space/shared/Trickster.h"
#include "game/scenes/space/shared/freerSide.h"
#include "game/scenes/space/shared/hudTracking/HudTrackingSystem.h"
#include "game/systems/hit/HazardHitSystem.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/display/Clip.h"

// The tricksters: how they are prepared, tracked and caught.

namespace game::space {

namespace {

constexpr Point knockBack{400, 600};
constexpr double easyReach = 260; // In the trickster's art. Taps beside it count too, since it runs.

// Where the bubbles of the capture settle, in the art of the trickster. Later ones lie over earlier ones.
constexpr Point bubblePlaces[] = {
    {-100, -136}, {17, 35},   {0, -130},   {-35, -165}, {-80, -140}, {-36, 60},  {-31, 40},  {22, -91}, {7, -10},
    {-14, -78},   {-29, 20},  {-55, -145}, {-77, -55},  {-12, -97},  {-15, -54}, {-13, -16}, {15, -16}, {4, -12},
    {-9, 25},     {-10, 100}, {22, -72},   {9, 23},     {-6, 40},    {-2, -64},  {10, -150}};

Color waveColor(std::string_view trickster) {
    constexpr std::pair<std::string_view, Color> colors[] = {
        {SpaceNames::PURPLE_TRICKSTER, 0x8046B4},      {SpaceNames::YELLOW_TRICKSTER, 0xFFFF00},
        {SpaceNames::LIGHT_GREEN_TRICKSTER, 0x00CC00}, {SpaceNames::ORANGE_TRICKSTER, 0xFF7F00},
        {SpaceNames::PINK_TRICKSTER, 0xFFC0CB},        {SpaceNames::RED_TRICKSTER, 0xFF0000},
        {SpaceNames::BLUE_TRICKSTER, 0x0066FF},        {SpaceNames::DARK_GREEN_TRICKSTER, 0x336600},
        {SpaceNames::MEGA_TRICKSTER, 0x39AC39}};
    const auto found = std::ranges::find(colors, trickster, &std::pair<std::string_view, Color>::first);
    return found == std::end(colors) ? 0xFFFFFF : found->second;
}

// Touch devices get half of each value: 0.2, 4 and 0.5, where others get 0.4, 8 and 1.
Ref<SpecialAbilityData> motionBlur() {
    const double detail = PlatformUtils::onTouchDevice() ? 1 : 2;
    const auto blur = make<SpecialAbilityData>(&classOf<AddMotionBlur>);
    blur->triggerable = false;
    blur->params.addParam("lifeTime", 0.2 * detail);
    blur->params.addParam("blursPerSecond", 4 * detail);
    blur->params.addParam("quality", 0.5 * detail);
    return blur;
}

} // namespace

// Once caught, the character is removed and the handle left empty, which the methods below test
// for. The id is kept even then, because foilTricksterWith asserts it.
void SpaceScene::setUpTrickster(const std::string& id, const TricksterOptions& options) {
    tricksterId_ = id;
    trickster = character(id);
    if (stored(caught(id))) {
        remove(trickster);
        trickster = {};
    }
    if (!trickster) return;
    constexpr double elbowRoom = 60; // The edges of the scene stop it there.
    const Rectangle& room = *sceneData->bounds;
    // NaN stands for a side that was not given. In a room from 0 to 3000, the defaults are 60 and
    // 2940.
    trickster->add<Trickster>(std::isnan(options.left) ? room.left() + elbowRoom : options.left,
                              std::isnan(options.right) ? room.right() - elbowRoom : options.right);
    CharacterMotionControl* motion = trickster->getOrAdd<CharacterMotionControl>();
    motion->maxVelocityX = 1150;
    motion->velocityDampen = 1;
    trickster->add<hit::Hazard>(knockBack.x, knockBack.y)->active = false; // It only hurts while it attacks.
    addSystem<HazardHitSystem>();
    trickster.onTouched(this, &SpaceScene::tricksterHit);
    EntityUtils::removeInteraction(trickster);
    trickster.stayAwake();
    // A foiled trickster is catchable from the start, so it gets neither the blur nor the hiding,
    // both of which makeCatchable would have to undo.
    if (stored(foiled(id))) return showTricksterHud();
    CharUtils::addSpecialAbility(trickster, motionBlur(), true);
    if (options.hides) trickster.setPresent(false);
}

void SpaceScene::tricksterHit() {
    const Ref<hit::Hazard> hazard = trickster ? trickster->get<hit::Hazard>() : nullptr;
    if (hazard && hazard->active) showSoundImage("whack.swf", player());
}

Story SpaceScene::tricksterMockPlayer(std::string line) {
    const auto held = lockControls() + lockCamera(trickster);
    trickster.animate(Anim::Laugh);
    await(wait(0.75));
    await(trickster.say(line));
}

// The event is stored only after the trickster has gone, so a run that is broken off plays again
// on the next visit.
Story SpaceScene::tricksterRunsInside(std::string id, std::string door, std::string event, std::string line) {
    if (stored(event)) {
        remove(character(id));
        co_return;
    }
    setUpTrickster(id);
    {
        const auto held = lockControls() + lockCamera(trickster);
        await(tricksterMockPlayer(line));
        await(trickster.walkTo({thing(door).x(), trickster.y()}));
        sound("effects/door_open.mp3");
        await(trickster.move(0.3, {.alpha = 0}));
    }
    remove(trickster);
    store(event);
}

// --- The hunt

void SpaceScene::randomTricksterAttacks() {
    // This can be called again: it reads anew whether the trickster is foiled, and does nothing
    // once it is gone or caught.
    const Ref<Trickster> orders = trickster ? trickster->get<Trickster>() : nullptr;
    if (!orders || orders->caught) return;
    orders->foiled = stored(foiled(tricksterId_));
    CharacterGroup::of(*this)->addFSM(*trickster.operator->());
    trickster->get<Motion>()->zeroMotion();
    trickster->get<MotionTarget>()->targetSpatial = player()->get<Spatial>();
    trickster->get<MotionTarget>()->minTargetDelta = Point{20, 20};
    trickster->get<MotionControl>()->lockInput = trickster->get<MotionControl>()->forceTarget = true;
    unleash(*trickster.operator->());
    setAttacking(true);
}

void SpaceScene::setAttacking(bool on) {
    if (const Ref<Trickster> orders = trickster ? trickster->get<Trickster>() : nullptr) orders->attacking = on;
}

void SpaceScene::standFirm(const Character& person) {
    if (person) person->remove<HazardCollider>();
}

// Call setUpTrickster before this, or the assert fails. reward later hands over the item noted
// here.
void SpaceScene::foilTricksterWith(const std::string& item) {
    assert(!tricksterId_.empty());
    foiledWith_ = item;
    task("gotItem_" + item, foiled(tricksterId_), &SpaceScene::foilTrickster);
}

Done SpaceScene::reward(const Character& giver, std::string thanks, Done first) {
    return thanks_ = thankWith(*this, foiledWith_, giver, std::move(thanks), std::move(first));
}

Story SpaceScene::foilTrickster() {
    // Stored before the waits, so leaving during the celebration does not undo it.
    store(foiled(tricksterId_));
    // If the item came from within reward, that call has returned by the next frame, and thanks_
    // holds the new thanks instead of its old value.
    await(Done::nextFrame());
    await(thanks_);
    await(cardsLanded());
    await(celebrate());
    showTricksterHud();
}

// --- The detector

void SpaceScene::showTricksterHud(bool show) {
    // Built once; later calls only slide it. It starts out of view: a panel 200 wide begins at x =
    // -250.
    if (!detector_) {
        const Ref<Clip> art = getAsset(DETECTOR_URL, Url::Absolute).clip();
        const Ref<Clip> panel = art ? art->child<Clip>("detector") : nullptr;
        panel->setPosition({-1.25 * panel->width(), shellApi->viewportHeight - panel->height() - 10});
        detector_ = addArt(panel, overlayContainer);
        detector_.toBack(); // Behind the open chest.
        detector_.art()->setPointerEnabled(false);
        detector_.stayAwake();
    }
    detector_.move(1, {.x = show ? 0 : -1.25 * detector_.width(), .ease = Ease::QuadInOut});
    // Removed first, so that a repeated call tracks afresh and a hidden detector tracks nothing.
    player()->remove<HudTracking>();
    if (!show || !trickster) return SkinUtils::emptySkinPart(player(), SkinUtils::PACK, false);

    player().wear(SkinUtils::PACK, "catching");
    const Ref<Container> monitor = detector_.art()->child<Container>("monitor");
    if (monitor) player()->add<HudTracking>(monitor, trickster->get<Spatial>(), waveColor(trickster.name()));
    addSystem<HudTrackingSystem>();
    if (trickster->has<Trickster>()) makeCatchable();
}

void SpaceScene::makeCatchable() {
    trickster.setPresent(true);
    trickster->get<CharacterMotionControl>()->maxVelocityX = 550;
    CharUtils::removeSpecialAbilityByClass(trickster, classOf<AddMotionBlur>);
    randomTricksterAttacks();
    // setUpTrickster took the interaction away, so finding one means that this has run before.
    // Going on would add a second press handler and a second teasing story.
    if (trickster->has<Interaction>()) return;
    const Ref<Container> art = trickster.art();
    art->setPointerEnabled(true);
    // The circle has zero alpha: it can't be seen, but widens the area that takes presses.
    art->drawing().beginFill(0, 0).circle(0, 0, easyReach).endFill();
    setTappable(trickster);
    trickster.toFront();
    EntityUtils::onPress(trickster, {this, &SpaceScene::tagTrickster}, false); // It is gone before a finger lifts.
    teasing_ = teasePlayer();
}

// Whoever doesn't know how to catch it hears that from the trickster itself, whenever it runs past and nobody speaks.
Story SpaceScene::teasePlayer() {
    constexpr double pause = 12, near = 400;
    size_t tapped = 0;
    await(wait(3));
    while (true) {
        await(silence(*this));
        if (!trickster || trickster->get<Trickster>()->caught) co_return;
        if (std::abs(trickster.x() - player().x()) > near) continue;
        // It teases only if no tap has been added since the last look. After two new taps it stays
        // quiet once and notes 2; if there are still two when it is near again, at least 12
        // seconds later, it teases.
        if (tags_.size() == tapped) trickster.say("tease");
        tapped = tags_.size();
        await(wait(pause));
    }
}

// --- The capture

Thing SpaceScene::addBubble() {
    const Ref<Clip> art = getAsset(BUBBLE_URL, Url::Absolute).clip();
    const Thing bubble = addArt(art);
    // A bubble that took the pointer would shield the trickster from the next tap.
    bubble.art()->setPointerEnabled(false);
    bubble.put(trickster);
    bubble.setScale(Utils::randNumInRange(0.35, 0.9));
    return bubble;
}

void SpaceScene::tagTrickster() {
    constexpr size_t tapsNeeded = 5;
    tags_.push_back(addBubble());
    const Point offset{Utils::randNumInRange(-20, 20), Utils::randNumInRange(-60, 20)};
    EntityUtils::followTarget(tags_.back(), trickster, {.rate = 0.93, .offset = offset});
    // Each tap leaves four fifths of the speed: 550 becomes 440, 352, 281.6, 225.3 and, with the
    // fifth, about 180.
    trickster->get<CharacterMotionControl>()->maxVelocityX *= 0.8; // The bubbles are a burden.
    // Exact equality, so that a further tap could not start a second capture.
    if (tags_.size() != tapsNeeded) return;
    capture_ = captureTrickster();
    // Item and event are given at once, not after the animation, so leaving during the capture
    // keeps the catch.
    shellApi->getItem(TRICKSTER_LIST);
    store(caught(tricksterId_));
}

Story SpaceScene::captureTrickster() {
    EntityUtils::removeInteraction(trickster);
    trickster->remove<hit::Hazard>();
    // Ends teasePlayer at its next round and keeps randomTricksterAttacks from starting again.
    trickster->get<Trickster>()->caught = true;
    {
        const auto locked = lockControls();
        await(comesToRest(trickster)); // It may have been tapped in the air.
        trickster.toFront();
        await(standBesideTrickster());
        trickster.say("caught");
        await(wrapTrickster());
        for (const Thing& tag : std::exchange(tags_, {})) remove(tag);
        EntityUtils::freeze(trickster);
        await(trickster.move(1, {.x = player().x(), .y = player().y(), .scale = 0, .ease = Ease::BackInOut}));
        remove(trickster);
        // The entity is gone, so the handle must be empty from here on: setAttacking, teasePlayer
        // and showTricksterHud test it.
        trickster = {};
        showTricksterHud(false);
    }
    await(showCard(TRICKSTER_LIST));
}

// Where there is no way to it, the player stays where he is.
Story SpaceScene::standBesideTrickster() {
    constexpr double distance = 110, patience = 4;
    const double side = freerSide(*this, Place(trickster), distance, -1);
    const Point place{trickster.x() + side * distance, trickster.y()};
    await(any(player().walkTo(place, {.minTargetDelta = Point{20, 50}}), wait(patience)));
    // If patience ran out, the player is still walking and would go on during the wrapping.
    if (const Ref<Destination> walk = player()->get<Destination>(); walk && walk->active()) walk->interrupt = true;
    player().face(trickster);
    trickster.face(player());
}

// Twenty-five bubbles start 0.2 seconds apart and take 0.5 seconds each, so the wrapping lasts
// about 5.3 seconds.
Story SpaceScene::wrapTrickster() {
    constexpr int foam = 8; // Only every eighth bubble covers it, or nobody would see it sulk.
    Done settled;
    int number = 0;
    for (const Point place : bubblePlaces) {
        const Thing bubble = addBubble();
        const double side = Utils::randNumInRange(40, 130) * oneOf({-1, 1});
        placeInside(bubble, trickster, "", {side, Utils::randNumInRange(-150, 40)});
        bubble.setScale(bubble->get<Spatial>()->scaleX * (4 - Utils::randNumInRange(0.3, 0.7)));
        // Numbers 8, 16 and 24 stay in front; the other 22 go to the back.
        if (++number % foam) bubble.toBack();
        EntityUtils::addParentChild(bubble, trickster);
        settled = bubble.move(0.5, {.x = place.x, .y = place.y, .ease = Ease::BackOut});
        await(wait(0.2));
    }
    // Waiting for the last is enough: each earlier one began at least 0.2 seconds before it and
    // moves for just as long.
    await(settled);
}

} // namespace game::space
