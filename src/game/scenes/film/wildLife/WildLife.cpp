/*
 * Brings four animals home in a fixed order. For each one, bringAllHome() gets the food from Mo,
 * waits for the tap that feeds the animal, lets it follow the player, and stores its delivery when
 * the keeper's event comes. Each stage is stored under the animal's name, so a later visit goes on
 * where the last one ended. An animal has up to three figures: one outside, one in the wagon, and
 * a follower made from a file of its own, which takes the place of the first until it is replaced
 * by the second.
 */
#include "game/scenes/film/wildLife/WildLife.h"

#include "game/components/hit/colliders.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/scene/afterwards.h"
#include "game/scene/mechanics.h"
#include "game/scene/tapping.h"
#include "game/scenes/film/shared/weatherButton.h"
#include "game/scenes/film/wildLife/dartingEyes.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"

#include <algorithm>

namespace game::film {

namespace {

constexpr char ANIMALS_BEGUN[] = "animals_begun", FED[] = "_fed", DELIVERED_ANIMAL[] = "_delivered";
constexpr double wagonsEnd = 4280;

std::string followerUrl(const std::string& star) { return "scenes/film/shared/" + star + ".swf"; }

} // namespace

// Name, food, the line with which Mo asks for it, and whether the art faces right. The order is
// the one in which the animals are brought home.
const WildLife::Star WildLife::stars[] = {{"lion", MEAT, "lionQuestion", false},
                                          {"monkey", FRUIT, "monkey", true},
                                          {"giraffe", LEAVES, "giraffe", true},
                                          {"elephant", GRASS, "elephant", false}};

void WildLife::load() {
    // The followers' art is loaded before the scene, because follow() takes it with getAsset() and
    // does not wait.
    std::vector<std::string> followers;
    for (const Star& star : stars) followers.push_back(followerUrl(star.name));
    loadFiles(followers, Url::Absolute).then(this, &WildLife::loadPlace);
}

void WildLife::loaded() {
    FilmScene::loaded();
    setUpArcade("L4S2_quizgame_Ainteraction");
    weatherButton(*this, SUN_BUTTON, "sunny_button_found");
    keeper_ = character("keeper");
    mo_ = character("man");
    expert_ = character("expert");
    for (const Star& star : stars) showStar(star);
    const Thing food = clip("food");
    setTappable(food);
    removeHint(food); // The hand points at Mo.
    food.leadsTo(mo_);

    expert_.setPresent(stored(WILDLIFE_FINISHED));
    if (!stored(ANIMALS_BEGUN)) keeper_.setCurrent("help");
    on("begin_animals", &WildLife::begin);
    task(ANIMALS_BEGUN, WILDLIFE_FINISHED, &WildLife::bringAllHome);
}

void WildLife::showStar(const Star& star) {
    // Either the animal outside or the one in the wagon is present, not both.
    const bool home = stored(star.name + DELIVERED_ANIMAL);
    const Thing outside = clip(star.name), inWagon = clip(star.name + "Caged");
    outside.setPresent(!home);
    inWagon.setPresent(home);
    dartEyes(*this, outside, star.facesRight);
    dartEyes(*this, inWagon, false);
    if (home) return;
    setTappable(outside);
    removeHint(outside);
    outside.onClick(this, &WildLife::begForFood, star);
}

// Whoever taps an animal that he cannot feed now hears what is missing.
void WildLife::begForFood(Entity& /*animal*/, const Star& star) {
    if (has(star.food) || stored(star.name + FED)) return; // It eats.
    sound("effects/" + star.name + "_01.mp3");
    // Food for another animal gives "wrong food". With no food at all it is "no food" once the
    // task has begun, and "no keeper" before.
    const bool hasFood = std::ranges::any_of(stars, [this](const Star& other) { return has(other.food); });
    remark(hasFood ? "wrong food" : stored(ANIMALS_BEGUN) ? "no food" : "no keeper");
}

// Whoever is speaking goes on, also if the player taps an animal again and again.
void WildLife::remark(const std::string& line) {
    if (!TalkingEntityUtils::somebodySpeaks(*this)) player().say(line);
}

Story WildLife::begin() {
    if (stored(ANIMALS_BEGUN)) co_return;
    store(ANIMALS_BEGUN);
    await(award(*this, MISSING_ANIMALS));
}

Story WildLife::bringAllHome() {
    // Animals already at home are skipped, so after a return the loop goes on with the first one
    // that is not.
    for (const Star& star : stars) {
        const std::string home = star.name + DELIVERED_ANIMAL;
        if (stored(home)) continue;
        keeper_.setCurrent("waiting");
        if (!stored(star.name + FED)) {
            await(fetchFood(star));
            await(feed(star));
        } else follow(star, {player().x(), clip(star.name).y()});
        // The address tells the last animal, the elephant, from the others.
        keeper_.setCurrent(&star == std::end(stars) - 1 ? "done" : "thanks");
        await(event("animal_delivered"));
        // Stored before the animal is in the wagon, so whoever leaves now finds it there at the
        // next visit.
        store(home);
        // Not awaited: the next animal's turn begins while this one still waits for the player to
        // walk on.
        enterWagon(star, follower_);
    }
    await(finish());
}

// Mo asks what the animal eats, and gives it to whoever knows.
Story WildLife::fetchFood(Star star) {
    // Whoever already carries the food, perhaps from an earlier visit, is not asked again.
    if (!has(star.food)) {
        mo_.setCurrent(star.question);
        await(event("got_" + star.name + "_food"));
        award(*this, star.food);
    }
    mo_.setCurrent("right");
}

Story WildLife::feed(Star star) {
    const Thing hungry = clip(star.name);
    setTappable(hungry);
    await(hungry.clicked());
    setTappable(hungry, false);
    const auto locked = lockControls();
    // The food goes and the feeding is stored in one step, before the first wait. Otherwise,
    // leaving during the flight could cost the food and leave the animal hungry.
    take(star.food);
    store(star.name + FED);
    await(flyCard(star.food, hungry));
    sound("effects/" + star.name + "_01.mp3");
    follow(star, hungry);
}

// Whoever has been fed stays with the player, also when he comes back another day.
void WildLife::follow(const Star& star, const Place& from) {
    const Thing hungry = clip(star.name);
    Ref<Clip> art = getAsset(followerUrl(star.name), Url::Absolute).clip();
    // Without its art the follower is an empty clip, and the task can still be finished.
    if (!art) art = make<Clip>();
    follower_ = EntityUtils::createMovingTimelineEntity(this, art, hitContainer());
    follower_.put(from);
    walker(follower_, player(), {.facesRight = star.facesRight});
    follower_->remove<PlatformCollider>(); // It walks on the ground, and past the sunset's cart.
    dartEyes(*this, follower_, star.facesRight);
    follower_.onClick(this, &WildLife::callFollower);
    // Takes the place in the drawing order of the animal that it replaces.
    hitContainer()->setIndex(art, hitContainer()->indexOf(hungry.art())); // Behind the people.
    hungry.setPresent(false);
}

void WildLife::callFollower() {
    if (!stored(WILDLIFE_FINISHED)) remark("come");
}

// The follower is handed over by value, because follow() puts the next animal into follower_ while
// this story may still be waiting.
Story WildLife::enterWagon(Star star, Thing follower) {
    // Following itself, it has nowhere to go.
    walker(follower, follower); // It stays where it is.
    // The swap waits until the player is left of the wagons' end.
    await(player().passes({.leftOf = wagonsEnd}));
    clip(star.name + "Caged").setPresent(true);
    follower.setPresent(false);
}

// The charm hangs on the elephant.
Story WildLife::finish() {
    store(WILDLIFE_FINISHED);
    winCharm();
    await(silence(*this)); // The keeper has just seen it.
    // There is no follower if all four animals were already home when the scene loaded.
    if (follower_)
        if (const auto charm = follower_.art()->child<DisplayObject>("charm")) charm->setVisible(false);
    expert_.setPresent(true);
    await(showBracelet());
}

} // namespace game::film
