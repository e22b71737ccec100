/*
 * Runs three errands that advance through stored events, from which loaded() rebuilds the set at
 * each visit. Harry's event leads to the photo scene, and the result is judged on return.
 * Harriet's computer appears once all actors have been talked to; writeNews stores the event that
 * ends offerComputer and leads to finishSet. The dog leaves its place when the bone is used, while
 * guardGate watches the player pass the ranger.
 */
#include "game/scenes/film/wildWest/WildWest.h"

#include "game/scene/afterwards.h"
#include "game/scene/tapping.h"
#include "game/scenes/film/lookAroundWildWest/LookAroundWildWest.h"
#include "game/scenes/film/wildWest/NewsPc.h"

namespace game::film {

namespace {

constexpr char BEGIN_PHOTOS[] = "begin_photos", BEGIN_TALKING[] = "begin_talking",
               TALKED_TO_ALL[] = "talked_to_all_in_wild_west", FINISHED_COMPUTER[] = "finished_computer";

constexpr Point besideComputer{200, 650};

} // namespace

void WildWest::loaded() {
    FilmScene::loaded();
    setUpArcade("L4S7_spelldrop_Ainteraction");
    clip("busSign").play();
    clip("dog").play();
    if (stored(DOG_FOUND)) clip("dog").hide();
    else clip("dog").onReached(this, &WildWest::greetDog);
    guardGate();

    lookAtPhotos();
    on(BEGIN_PHOTOS, &WildWest::takePhotos);

    if (stored(BEGIN_TALKING)) {
        // She is put at exactly the x that beginTalking compares with, so that method ends at once
        // instead of making her walk.
        character("harriet").put({besideComputer.x, notGiven});
        character("harriet").face(Facing::Right);
    }
    on(BEGIN_TALKING, &WildWest::beginTalking);
    computer_ = clip("newsPcInteraction");
    computer_.play();
    computer_.onClick(this, &WildWest::writeNews);
    computer_.setPresent(false);
    task(TALKED_TO_ALL, FINISHED_COMPUTER, &WildWest::offerComputer);
    task(FINISHED_COMPUTER, GOT_CHARM + std::string("7"), &WildWest::finishSet);
}

// --- Harry's photos

void WildWest::lookAtPhotos() {
    if (!stored(BEGIN_PHOTOS)) return;
    // Forgotten at once, so that Harry comments only once on each trip to the photo scene.
    forget(BEGIN_PHOTOS);
    character("harry").say(stored(TOOK_PHOTOS) ? "done" : "wrong");
}

Story WildWest::takePhotos() {
    const auto locked = lockControls();
    await(showCard("camera"));
    await(goTo<LookAroundWildWest>());
}

// --- Harriet's news

Story WildWest::beginTalking() {
    const Character harriet = character("harriet");
    if (harriet.x() == besideComputer.x) co_return;
    await(silence(*this, harriet));
    await(harriet.walkTo(besideComputer, {.face = Facing::Right}));
}

Story WildWest::offerComputer() {
    computer_.setPresent(true);
    await(wait(1)); // The scene may still be fading in.
    await(callOut(character("harriet")));
    await(event(FINISHED_COMPUTER));
}

Story WildWest::writeNews() {
    std::vector<std::string> sentences;
    // The order sets the numbers: char1's sentence becomes start 1 and ending 1 in the popup.
    for (const char* actor : {"char1", "char2", "char3", "char4", "char5"})
        sentences.push_back(character(actor).lineText(TOOK_PHOTOS));
    const auto news = open<NewsPc>(sentences, film->actorPhotos);
    await(news->removed);
    if (news->complete) store(FINISHED_COMPUTER);
    else character("harriet").say("wrong");
}

Story WildWest::finishSet() {
    winCharm();
    computer_.setPresent(false);
    await(character("harriet").say("right"));
    await(showBracelet());
}

// --- the dog

// Whoever goes to the gate hears what he needs for the beach.
Story WildWest::guardGate() {
    const Character ranger = character("ranger");
    while (!stored(BEACH_OPEN)) {
        // Waiting for the way back to the left makes the ranger speak once per crossing, not over
        // and over while the player stands on the right. The event is tested again because it may
        // have come during the wait.
        await(player().passes({.rightOf = ranger.x()}));
        if (!stored(BEACH_OPEN)) await(sayInTurn(ranger));
        await(player().passes({.leftOf = ranger.x()}));
    }
}

void WildWest::greetDog() {
    if (has(BONE)) announce(BONE);
    else address(character("beans"));
}

Story WildWest::useBone() {
    if (!has(BONE)) co_return;
    // Bone and event change before the first wait, so a player who leaves during it finds the dog
    // already hidden by loaded().
    take(BONE);
    store(DOG_FOUND);
    await(inventoryClosed());
    setTappable(clip("dog"), false);
    clip("dog").hide();
    await(createDogFollower());
    sound("effects/dog_01.mp3");
    character("beans").sayCurrent();
}

} // namespace game::film
