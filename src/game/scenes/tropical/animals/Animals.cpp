/*
 * Runs the farm: the player finds nine animals in the hay, fetches the farmer and then works the
 * washer by choosing the button for each animal. An animal's index links its clip, its row in
 * `kinds`, its call and its stored events, so these must keep one order. Found animals queue up at
 * once, and washing starts at the event "clean_animals". Progress is stored animal by animal, and
 * loaded() rebuilds hay and queue from it.
 */
#include "game/scenes/tropical/animals/Animals.h"

#include "engine/components/SpatialOffset.h"
#include "game/components/ui/Button.h"
#include "game/scene/asking.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"
#include "game/util/MotionUtils.h"
#include "platform/display/Container.h"

#include <fmt/core.h>

namespace game::tropical {

namespace {

// The count of washed animals follows, from "washed_animal1" to "washed_animal8". The ninth stores
// CLEANED_ANIMALS instead.
constexpr char WASHED_ANIMAL[] = "washed_animal";
// All movement goes left: from the queue, which starts at 2875, to the washer, out of it and away.
constexpr double WASH_POSITION = 2425, WASHED_POSITION = 2175, EXIT_LEFT = 2000;
constexpr Point besideFarmer{2500, 1500}, besideHay{4650, 1500};

// `call` is the start of a sound file's name, and `inQueue` is the animal's place while none has
// been washed.
struct Kind {
    const char *call, *button;
    Point inQueue;
};
// Both horses share "btn56", so nine animals have eight buttons.
constexpr Kind kinds[] = {
    {"cow", "btn1", {2875, 1295}},  {"chicken", "btn2", {3075, 1360}}, {"goat", "btn3", {3150, 1330}},
    {"duck", "btn4", {3300, 1370}}, {"horse", "btn56", {3350, 1270}},  {"horse", "btn56", {3540, 1270}},
    {"cat", "btn7", {3725, 1365}},  {"sheep", "btn8", {3825, 1325}},   {"dog", "btn9", {3950, 1360}}};
constexpr int animalCount = std::size(kinds);

// Indices start at 0 and the stored numbers at 1: animal 0 gives "found_animal_1".
std::string foundAnimal(int animal) { return TropicalNames::FOUND_ANIMAL + std::to_string(animal + 1); }

} // namespace

void Animals::loaded() {
    TropicalScene::loaded();
    speakFromAfar(character("musician")); // She plays at the window of the barn.
    setupFoodCard("item225", SUNFLOWER_SEEDS_CARD);
    setupFoodCard("item224", TOMATO_SAUCE_CARD);
    setUpAnimals();
    setUpWasher();
    if (stored(FOUND_FARMER)) remove(character("grandad"));
    task(FOUND_ALL_ANIMALS, FOUND_FARMER, &Animals::goToFarmer);
    on("clean_animals", &Animals::washAnimals);
}

// --- the hay

void Animals::setUpAnimals() {
    const bool clean = stored(CLEANED_ANIMALS);
    clip("animalsClean").show(clean);
    setTappableInside(clip("hay"));
    // Calls that are already over let the first tap on each animal sound.
    calls_.assign(animalCount, Done::already());
    // The number of washed animals is also the index of the next one: after three, animals 0 to 2
    // are removed and the duck comes first.
    firstDirty_ = stepsDone(*this, WASHED_ANIMAL);
    for (int animal = 0; animal < animalCount; ++animal) {
        // Added even if it is removed right away, so that indices keep matching `kinds`.
        animals_.push_back(clip(fmt::format("hay.an{}", animal + 1)));
        // `clean` needs its own test, because the last wash stores no numbered step.
        if (clean || animal < firstDirty_) {
            remove(animals_[animal]);
            continue;
        }
        animals_[animal].stayAwake(); // Its place in the hay is no place of the scene.
        animals_[animal].onClick(this, &Animals::tapped, animal);
        if (stored(foundAnimal(animal))) queueUp(animal);
    }
}

void Animals::tapped(int animal) {
    // An animal does not interrupt its own call, though different animals may call together.
    if (calls_[animal].isOver()) calls_[animal] = sound(fmt::format("effects/{}_01.mp3", kinds[animal].call));
    const bool isAsked = stored(FIND_ANIMALS) || stored("gotItem_letter"); // He may have run off with the letter.
    if (isAsked && !stored(foundAnimal(animal))) find(animal);
}

Story Animals::find(int animal) {
    // Stored before the fade, so another tap during that second does not start a second search.
    store(foundAnimal(animal));
    await(animals_[animal].move(1, {.alpha = 0}));
    queueUp(animal);
}

void Animals::queueUp(int animal) {
    const Thing& found = animals_[animal];
    if (!found) return;
    putOnLayer(found, hitContainer());
    found.toBack(); // Behind the washer.
    // Closes the gap left by washed animals. With the duck first, 3300 - 2875 = 425, so the dog
    // stands at 3525 instead of 3950. Only animals from firstDirty_ on get here, which keeps the
    // index in range.
    const double movedUp = kinds[firstDirty_].inQueue.x - kinds[0].inQueue.x;
    found.put(kinds[animal].inQueue - Point{movedUp, 0});
    // Clears any turn the clip had in the hay; the next line undoes the fade of find().
    found.setRotation(0);
    found.setAlpha(1);
}

Story Animals::goToFarmer() {
    const Character grandad = character("grandad");
    // One Done serves all the waits below, so reaching the farmer early cuts short both the pause
    // and grandad's line, and grandad then skips the walk there.
    const Done farmerReached = character("farmer").reached();
    await(any(farmerReached, wait(1))); // The last animal is still leaving the hay.
    await(any(farmerReached, grandad.sayCurrent()));
    if (!farmerReached.isOver()) grandad.walkTo(besideFarmer);
    await(farmerReached);
    store(FOUND_FARMER); // The farmer now asks for help with the washer.
    walkOff(grandad, besideHay);
}

// --- the washer

void Animals::setUpWasher() {
    // An index here is not an animal's index: the cat is animal 6, but its button is at 5.
    for (const char* name : {"btn1", "btn2", "btn3", "btn4", "btn56", "btn7", "btn8", "btn9"})
        buttons_.push_back(button(name));
    enableButtons(false);
    clip("feedBack").stop("default");
    clip("key").stop();
}

void Animals::enableButtons(bool enable) {
    for (const Thing& button : buttons_) button->get<Button>()->setDisabled(!enable);
}

Story Animals::washAnimals() {
    const Character farmer = character("farmer");
    {
        // Held until the inner block ends, so the player is free again before the farmer's last
        // line.
        const auto locked = lockAvatar() + blockApproaches();
        await(player().walkTo(besideFarmer, {.face = Facing::Right})); // Not in front of the queue.
        Done washed = Done::already();
        for (int animal = firstDirty_; animal < animalCount; ++animal) {
            await(putIntoWasher(animal));
            // Stored as soon as the right button is pushed, so leaving during the wash keeps the
            // step. firstDirty_ keeps its value from loading.
            if (animal + 1 == animalCount) store(CLEANED_ANIMALS);
            else store(WASHED_ANIMAL + std::to_string(animal + 1));
            // Not awaited here, so the next turn overlaps this wash. Only the last one is awaited,
            // after the loop.
            washed = wash(animals_[animal]);
            await(wait(1)); // The lamp shows that it is the right one. Then it is the next one's turn.
        }
        await(washed);
        await(findKey());
    }
    farmer.say("star");
}

// The next one comes to the front by most of its own width.
Done Animals::moveQueue(int first) {
    // All remaining animals move by the same step and keep their distances: a first animal 200
    // wide moves the queue by 180.
    const double step = 0.9 * animals_[first].width();
    std::vector<Done> walks;
    for (int animal = first; animal < animalCount; ++animal)
        walks.push_back(walk(animals_[animal], animals_[animal].x() - step));
    return all(walks);
}

// Starts a fresh attempt: the lamp goes back to its default, the buttons work again and a new race
// waits for a tap.
Race Animals::buttonPushed() {
    clip("feedBack").stop("default");
    enableButtons(true);
    return anyTapped(buttons_);
}

// Completes when the right animal has gone in. The wrong button shakes it out again.
Story Animals::putIntoWasher(int animal) {
    const Thing dirty = animals_[animal], lamp = clip("feedBack");
    const Character farmer = character("farmer");
    Race pushed = buttonPushed(); // Whoever sees what comes need not wait for the question.
    // Goes on when the queue has arrived and either a button is pushed or the question has been
    // spoken.
    await(all(any(pushed, player().say("whats_this")), moveQueue(animal)));
    // Read only now that the queue stands still, as this is where a wrong button sends the animal
    // back to.
    const double inQueue = dirty.x();
    while (true) {
        await(askUntil(pushed, farmer, fmt::format("an{}", animal + 1)));
        // One push counts per attempt; buttonPushed() enables the buttons again after a wrong one.
        enableButtons(false);
        hush();
        sound("effects/washer_01.mp3");
        await(walk(dirty, WASH_POSITION));
        // Compares names, not indices, as the horses share a button.
        if (buttons_[pushed.winner()].name() == kinds[animal].button) break;
        lamp.stop("wrong");
        await(wait(1));
        await(all(dirty.move(3, {.x = inQueue, .ease = Ease::BounceOut}), farmer.say("wrong")));
        pushed = buttonPushed();
    }
    lamp.stop("right");
}

Story Animals::wash(Thing animal) {
    animal.stop(1); // Clean
    await(wait(4));
    await(animal.move(3, {.x = WASHED_POSITION, .ease = Ease::Linear}));
    // Not awaited: leaving takes 2.5 seconds, so the animal is still walking for half a second
    // when this story completes.
    sendOff(animal);
    await(wait(2));
}

Story Animals::sendOff(Thing animal) {
    animal.toFront();
    // Brought forward again, because the animal has just been put in front of everything.
    clip("front").toFront();
    await(animal.move(0.5, {.y = animal.y() + 50, .ease = Ease::QuadOut}));
    await(walk(animal, EXIT_LEFT));
    remove(animal);
}

// Bobs on its way.
Story Animals::walk(Thing animal, double x) {
    MotionUtils::addWaveMotion(animal, {.property = "y", .magnitude = 1, .rate = 9, .useTime = true});
    MotionUtils::addWaveMotion(animal, {.property = "rotation", .magnitude = 1, .rate = 9, .useTime = true});
    // Takes two seconds whatever the distance, so short steps look slower.
    await(animal.move(2, {.x = x, .ease = Ease::Linear}));
    animal->remove<WaveMotion>();
    // Removing the waves leaves their last offset behind, which would keep the animal slightly
    // shifted and tilted.
    animal->get<SpatialAddition>()->reset();
}

Story Animals::findKey() {
    const Character farmer = character("farmer");
    const Thing key = clip("key");
    clip("animalsClean").show();
    // setUpWasher() had halted this clip. It plays to its "ending" before the farmer bends down.
    key.play();
    await(key.reaches("ending"));
    key.stop();
    farmer.animate(Anim::PickBall);
    await(farmer.reaches("ending"));
    // Stays until the farmer's movement has ended, so that the key seems to be picked up.
    remove(key);
    await(farmer.say("found_key"));
    await(showKey()); // Its blue piece lights up.
}

} // namespace game::tropical
