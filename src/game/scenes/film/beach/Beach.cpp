/*
 * Runs the beach with two tasks side by side: finding Bob's lost props and answering Stella's
 * questions by means of the viewfinder. Events from items and dialog lines start the stories. The
 * question's number is rebuilt from stored events, while `asked_` only tells whether the current
 * question has been put. The silver star completes the island.
 */
#include "game/scenes/film/beach/Beach.h"

#include "game/components/hit/hits.h"
#include "game/scene/afterwards.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"
#include "game/scenes/film/beach/stunts/Stunts.h"
#include "game/ui/popup/LookAroundPopup.h"

#include <fmt/core.h>

namespace game::film {

namespace {
constexpr char BOB[] = "char3";
constexpr const char *SNORKEL = "snorkel", *DOG_SNACKS = "doggie_snacks", *USE_SNACKS = "use_doggie_snacks";
constexpr const char *GOT_LIST_OF_PROPS = "gotItem_missing_props", *RETURNED_PROPS = "returned_props";
constexpr char ANSWERED[] = "answered_stella"; // Followed by the number of her question.
constexpr Point besideCastle{4250, 1050};
} // namespace

void Beach::loaded() {
    FilmScene::loaded();
    setUpArcade("L4S8_matchcard_Ainteraction");
    wander(clip(CRAB));
    for (const char* atSea : {"pirate", "camerawoman"}) speakFromAfar(character(atSea));

    // Called here for a player who already has the list, and again by `beginPropSearch` for one
    // who gets it during this visit.
    letPropsBeFound();
    on(GOT_LIST_OF_PROPS, &Beach::beginPropSearch);
    for (const char* prop : PROPS) on(std::string("gotItem_") + prop, &Beach::tickOff, std::string(prop));
    on(USE_SNACKS, &Beach::digOutSnorkel);
    on(RETURNED_PROPS, &Beach::returnProps);

    if (has(STUNT_LIST)) take(STUNT_LIST); // Stella gives it again, and asks the next question.
    // With two questions answered, the third is next.
    question_ = stepsDone(*this, ANSWERED) + 1;
    on("getItem_stunt_actor_list", &Beach::beginQuestions);
    on("next", &Beach::askNext);
    on("repeat", &Beach::ask);
    clip("viewFinderinteraction").onReached(this, &Beach::lookThroughViewfinder);

    setUpStunts();
}

// The end belongs to the silver star: whoever has won the gold one first must see it, too.
Story Beach::getStar(bool gold, int number) {
    // Calls the base of `FilmScene` directly, so Tilda's line after the silver star is left out
    // here and the ending follows at once.
    await(MoxRoredorScene::getStar(gold, number));
    if (!gold) await(completeIsland());
}

// The crab takes pictures of everybody, always from the side.
Story Beach::wander(Thing crab) {
    constexpr double speed = 150, territory = 300;
    const double home = crab.x(), leastWay = crab.width() / 2;
    while (crab) {
        crab.stop("stand");
        await(wait(3 * randomUnit()));
        const double way = leastWay + 100 * randomUnit(), fromHome = crab.x() - home;
        // More than 300 from home the crab turns back; nearer, chance decides. With home at 1000
        // it goes left from 1310. One walk may still end outside the territory.
        const bool toLeft = std::abs(fromHome) > territory ? fromHome > 0 : randomUnit() > 0.5;
        crab.play("walk");
        // The duration grows with the way, which keeps the pace even: 225 at a speed of 150 takes
        // 1.5 seconds.
        await(crab.move(way / speed, {.x = crab.x() + (toLeft ? -way : way), .ease = Ease::Linear}));
    }
}

// --- Bob's things

void Beach::beginPropSearch() {
    store("began_prop_search");
    letPropsBeFound();
}

void Beach::letPropsBeFound() {
    setUpItems({std::begin(PROPS), std::end(PROPS)}, GOT_LIST_OF_PROPS);
    const Thing snorkel = thing(SNORKEL);
    if (!snorkel) return;
    snorkel->remove<hit::Item>(); // Only the dog gets it out of the sand.
    snorkel.onReached(this, &Beach::reachSnorkel);
}

void Beach::reachSnorkel() {
    // The snacks are only announced here; `digOutSnorkel` answers the event, just as when the
    // player uses them himself.
    if (has(DOG_SNACKS)) announce(USE_SNACKS);
    else address(character("sandy"));
}

Story Beach::tickOff(std::string prop) {
    if (!has(MISSING_PROPS) || stored(prop + "_shown")) co_return;
    await(showCard(MISSING_PROPS));
    if (stored("all_props")) player().say("all_props");
}

Story Beach::digOutSnorkel() {
    if (!has(DOG_SNACKS)) co_return;
    await(inventoryClosed());
    if (dog) {
        // Controls and camera are held only within this block, so both are free again before the
        // snorkel is handed over.
        const auto watched = lockControls() + lockCamera(dog);
        dog.stopFollowing();
        await(dog.walkTo(besideCastle));
        sound("effects/dog_01.mp3");
        dog.animate(Anim::Dig);
        await(wait(1));
    }
    // Asked again because the dog may be missing; the snorkel is found even then.
    if (dog) dog.follow(player());
    take(DOG_SNACKS);
    remove(thing(SNORKEL));
    give(SNORKEL);
}

Story Beach::returnProps() {
    if (!has(MISSING_PROPS)) co_return;
    // The list marks the task as open. Taking it before the first wait keeps a second event from
    // returning the props twice.
    take(MISSING_PROPS);
    for (const char* prop : PROPS) take(prop);
    const auto locked = lockControls();
    await(silence(*this));
    await(flyCard(MISSING_PROPS, character(BOB)));
    character(BOB).sayCurrent(); // Who needs the player next.
}

// --- Stella's questions

Story Beach::beginQuestions() {
    store("began_stunt_actors");
    await(cardsLanded());
    await(silence(*this));
    await(wait(1));
    await(quiet()); // The player may have talked to somebody meanwhile.
    ask();
}

Story Beach::askNext() {
    // The answered number is stored before it rises: at question 2 this stores "answered_stella2"
    // and leaves 3 for `ask`.
    store(ANSWERED + std::to_string(question_++));
    asked_ = false;
    await(quiet());
    if (!asked_) ask(); // Otherwise the player has asked her.
}

void Beach::ask() {
    const Character stella = character(STELLA);
    stella.say(fmt::format("q{}", question_));
    // From now on, talking to Stella points to the viewfinder instead of repeating the question.
    stella.setCurrent("binoculars");
    asked_ = true;
}

Story Beach::lookThroughViewfinder() {
    // The questions count only between returning the props and finding the suitable stunt. Before
    // and after, the viewfinder shows just the horizon.
    if (!stored(RETURNED_PROPS) || stored(FOUND_SUITABLE_STUNT)) {
        open<LookAroundPopup>(Panorama{.art = "scenes/film/beach/stunts/horizon", .size = {2840, 480}});
        co_return;
    }
    await(open<Stunts>()->removed);
    player().face(Facing::Left);
    if (!asked_) co_return; // She is about to ask.
    hush();
    // Question and answer share the number, so "q3" is followed by "a3".
    character(STELLA).say(fmt::format("a{}", question_));
}

} // namespace game::film
