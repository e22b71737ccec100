/*
 * Runs a market scene as a chain: labels open the stalls, finished stalls bring foods, and foods
 * satisfy the pupils. loaded() rebuilds the state from stored events, then leaves the rest to
 * stories that wait for the player. labelStall() opens a Stall popup and reads its result, while
 * one serveLunch() per pupil waits for the right item. ALL_KIDS_LIKE_LUNCH starts findPenny(), and
 * its FOUND_PENNY opens the second door.
 */
#include "game/scenes/family/market/Market.h"

#include "game/scene/giving.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/family/market/Stall.h"

#include <fmt/core.h>

namespace game::family {

namespace {

// What the pupils "kid1" to "kid5" want. Each is an item, and the event that its card announces.
constexpr std::array<const char*, 5> lunches{"banana", "chocolate_cake", "salad", "juice", "yoghurt"};

std::string pupilId(int number) { return fmt::format("kid{}", number); }
// Pupil 2 gives "kid2_likes_lunch".
std::string likesLunch(int pupil) { return pupilId(pupil) + "_likes_lunch"; }
std::string stallId(int number) { return fmt::format("market{}interaction", number); }

} // namespace

void Market::loaded() {
    FamilyScene::loaded();
    setupAnimalCard("item139", YASMIN_THE_YAK);
    setUpBull();
    setUpStalls();
    setUpPupils();

    on("gotItem_food_labels", &Market::unlockStalls);
    task(ALL_KIDS_LIKE_LUNCH, FOUND_PENNY, &Market::findPenny);

    if (!stored(FOUND_PENNY)) door("door2").block();
    // Until then, trying the door leads the player to the teacher.
    door("door2").opensAfter(FOUND_PENNY, this, &Market::askTeacher);
}

void Market::askTeacher() { approach(character("teacher")); }

void Market::setUpBull() {
    clip("bull").play();
    asZone(thing("bullHit")).onTouched(this, &Market::showBump);
}

// --- the stalls

void Market::setUpStalls() {
    // Labels that the player already has count as unlocked without the announcement in
    // unlockStalls().
    stallsUnlocked_ = has(FOOD_LABELS);
    for (int number = 1; number <= Stall::COUNT; ++number) {
        clip(fmt::format("stall{}_labels", number)).stop(0);
        const Thing stall = thing(stallId(number));
        stall.onReached(this, &Market::labelStall, number);
        if (stored(Stall::completeEvent(number))) showLabels(number);
    }
    // His thanks hand out the foods, so a player who missed them must hear them again.
    if (stored(ALL_STALLS_COMPLETE) && !stored("gotItem_yoghurt")) character("farmerMan").setCurrent("well done");
}

void Market::unlockStalls() {
    // exchange() returns the old value, so the announcement is made just once even if the event
    // comes again.
    if (!std::exchange(stallsUnlocked_, true)) announce("start_food_game");
}

Story Market::labelStall(int number) {
    if (!stallsUnlocked_) {
        approach(character("farmerMan")); // He has the labels.
        co_return;
    }
    // The popup is still held here after its removal, so complete can be read. Closing it early
    // leaves the stall open for another try.
    const auto stall = open<Stall>(number);
    await(stall->removed);
    if (!stall->complete) co_return;
    store(Stall::completeEvent(number));
    showLabels(number);
    // The first two stalls end here. The one that completes the set goes on to the farmer's
    // thanks.
    if (!stored(ALL_STALLS_COMPLETE)) co_return;
    // Holds until the story ends, so the player stays put while the foods are handed out.
    const auto locked = lockAvatar();
    await(sayInView(character("farmerMan"), "well done"));
}

void Market::showLabels(int number) {
    clip(fmt::format("stall{}_labels", number)).stop(1);
    // Without its thing, a finished stall can no longer be reached and opened.
    remove(thing(stallId(number)));
}

// --- the lunches

void Market::setUpPupils() {
    if (stored(FOUND_PENNY)) remove(character("penny"));
    // The stories are not awaited, so the pupils can be served in any order.
    for (int number = 1; number <= std::ssize(lunches); ++number) serveLunch(number);
}

Story Market::serveLunch(int number) {
    const Character pupil = character(pupilId(number));
    pupil.turnsToSpeaker(false);
    // Pupils count from 1 and the array from 0: "kid1" wants lunches[0], the banana.
    await(wishes(pupil, {.item = lunches[number - 1], .refusal = "no_thanks_*", .stores = likesLunch(number)}));
    pupil.setCurrent("happy");
}

Story Market::findPenny() {
    store(FOUND_PENNY); // Before she gives the star, which the teacher would offer again.
    await(lookForKid("penny", {.runTo = door("door2")}));
}

} // namespace game::family
