/*
 * Runs a scene with a guarded poster, a patrolling dog and four owners who want their lost pets
 * back. fillCages() deals twelve animals to the cages, and serveOwners() takes the owners in order
 * through serveOwner(). A tap reaches that story through cageTapped(), which keeps the choice in
 * openCage_ and signals petOffered_. The last pet stores MATCHED_PETS, which starts findRob(), and
 * ownersHelped_ holds that story back until the owners are done.
 */
#include "game/scenes/family/myPets/MyPets.h"

#include "game/group/CharacterGroup.h"
#include "game/scene/afterwards.h"
#include "game/scene/staging.h"
#include "game/scene/stars.h"
#include "game/scene/tapping.h"
#include "game/ui/popup/DragAndDropPopup.h"
#include "game/util/randomOrder.h"

#include <fmt/format.h>

#include <algorithm>
#include <ranges>

namespace game::family {

namespace {

constexpr int ownerCount = 4, petsPerOwner = 3, cageCount = ownerCount * petsPerOwner;
// The frame labels of a cage's animal. An owner's lines "pet1" to "pet3" describe the pets of his row.
constexpr std::string_view petsOfOwners[ownerCount][petsPerOwner] = {
    {"small_white_dog", "small_brown_dog", "small_white_cat"},
    {"big_brown_rabbit", "big_black_rabbit", "big_white_rabbit"},
    {"big_blackandwhite_cat", "big_white_cat", "small_red_cat"},
    {"small_red_parrot", "big_purple_parrot", "big_red_parrot"}};

// Is stored when that pet's owner has it again.
std::string isHome(std::string_view pet) { return fmt::format("{}_is_home", pet); }

constexpr double dogSpeed = 180;

// A positive distance goes right and a negative one left.
Done stepAside(const Character& walker, double distance) {
    return walker.walkTo({walker.x() + distance, notGiven}, {.minTargetDelta = Point{25, 100}, .speed = 300});
}

Ref<Clip> animalIn(const Thing& cage) { return cage.art()->child<Clip>("animal"); }

} // namespace

void MyPets::loaded() {
    FamilyScene::loaded();
    on("open_pets_poster", &MyPets::makePoster);
    clip("petNames").stop(stored(PETS_POSTER) ? "known" : "unknown");
    if (!stored(PETS_POSTER)) posterGuard_ = guardPoster();
    setupAnimalCard("item124", DANNY_THE_DOG);
    walkDog();
    fillCages();

    // Owners 1 to 3 store one pet each, and the fourth stores MATCHED_PETS instead. fillCages()
    // therefore leaves nine cages full, which are emptied here, so it must run first.
    if (stored(MATCHED_PETS)) emptyCages();
    // Owners are served in order, so the number of pets at home is also the number of the last
    // owner who has left.
    for (int number = 1; number <= petsHome(); ++number) remove(owner(number));
    // With Rob found, neither task below is needed any more.
    if (stored(FOUND_ROB)) {
        remove(character("rob"));
        clip("basket").stop();
        return;
    }
    character("rob").hide();
    setTappable(character("rob"), false);
    task(MATCH_PETS, MATCHED_PETS, &MyPets::serveOwners);
    task(MATCHED_PETS, FOUND_ROB, &MyPets::findRob);
}

void MyPets::finishedActivity(const ActivityResult&) {
    if (const Character vet = character("vet"); hasStar(vet)) vet.sayCurrent();
}

// --- the poster

Story MyPets::guardPoster() {
    const Character posterMan = character("posterMan");
    posterMan.turnsToSpeaker(false);
    const double limit = posterMan.x() + 100;
    while (true) {
        await(player().passes({.rightOf = limit}));
        {
            // The inner block ends the lock after the pause. If it lasted into the next wait, the
            // player could not walk back to the left of the limit.
            const auto locked = blockInput();
            approach(posterMan);
            await(wait(1));
        }
        await(player().passes({.leftOf = limit}));
    }
}

Story MyPets::makePoster() {
    posterGuard_.cancel(); // Its lock would last as long as the popup pauses the scene.
    const auto poster = make<DragAndDropPopup>("scenes/family/shared/popups/poster/poster",
                                               DragDropSettings{.dragName = "title", .dropName = "photo"});
    poster->addSpeaker({"posterMan", {120, 130}});
    openGroup(poster);
    await(poster->removed);
    if (!poster->complete) {
        // The poster can be opened again after a success, and then no guard is needed. Otherwise
        // the one cancelled above must start anew.
        if (!stored(PETS_POSTER)) posterGuard_ = guardPoster();
        invite(character("posterMan"), "again");
        co_return;
    }
    clip("petNames").stop("known");
    character("posterMan").say("thanks");
    store(PETS_POSTER);
}

// --- the dog

void MyPets::walkDog() {
    const Character dog = character("dog");
    patrol(dog, {{4500, 900}, {1500, 900}}, dogSpeed);
    // The bump comes from a separate thing that moves with the dog, so serveOwners() can switch it
    // off while the dog keeps walking.
    attachHazard(thing("dogHit"), dog);
    thing("dogHit").onTouched(this, &MyPets::showBump);
}

// --- the lost pets

void MyPets::fillCages() {
    // A new shuffle for each visit. The stored events name pets and not cages, so this does not
    // disturb the progress.
    const std::vector<int> pets = randomOrder(0, cageCount - 1);
    for (size_t index = 0; const Thing& cage : clips("cage", 1, cageCount)) {
        const int number = pets[index++];
        // Number 7 is row 2, column 1: "big_white_cat", a pet of the third owner.
        const std::string_view pet = petsOfOwners[number / petsPerOwner][number % petsPerOwner];
        animalIn(cage)->gotoAndStop(pet);
        // Taps on the animal must reach the cage, which has the click handler.
        animalIn(cage)->setPointerEnabled(false);
        cage.onClick(this, &MyPets::cageTapped, cage);
        // serveOwners() makes the full cages tappable when the search begins.
        setTappable(cage, false);
        // A pet that is home leaves its cage open and out of cages_, so the cage is not offered
        // again.
        if (stored(isHome(pet))) empty(cage);
        else cages_.push_back(cage);
    }
}

// Then all the pets are home.
void MyPets::emptyCages() {
    for (const Thing& cage : cages_) empty(cage);
}

void MyPets::empty(const Thing& cage) {
    setTappable(cage, false);
    cage.stop("open");
    animalIn(cage)->setVisible(false);
}

// The first tap opens a cage and closes the previous choice. A second tap on the same cage offers
// its animal. The signal carries no data, so serveOwner() looks into openCage_.
void MyPets::cageTapped(const Thing& cage) {
    if (openCage_.name() == cage.name()) return petOffered_.dispatch();
    if (openCage_) openCage_.stop("closed");
    openCage_ = cage;
    openCage_.stop("open");
    sound("effects/cage_door.mp3");
}

Story MyPets::serveOwners() {
    // MATCHED_PETS is stored before the last owner has spoken his thanks. findRob() starts on that
    // event and waits for this to finish.
    ownersHelped_ = Done();
    await(CharacterGroup::of(*this)->whenUpdatedByEvent(MATCH_PETS));
    const Character assistant = character("lostPetAssistant");
    // findRob() makes the assistant tappable again.
    setTappable(assistant, false);
    thing("dogHit").solid(false); // Whoever listens and chooses is not run over.
    // All cages and the owner who speaks are in view from there.
    player().walkTo({assistant.x() - 100, player().y()}, {.face = Facing::Right});
    for (const Thing& cage : cages_) {
        setTappable(cage);
        removeHint(cage);
    }
    // Read once, because petsHome() grows while the owners are served.
    const int served = petsHome();
    for (int number = served + 1; number <= ownerCount; ++number) {
        // After an interruption the queue resumes where it stood. With one owner served, the
        // others move 350 + 100 = 450, the same as the first 350 and the 100 gained when that
        // owner left.
        stepAside(owner(number), 350 + 100 * served);
        speakFromAfar(owner(number)); // Beside them, the player might not see all cages.
    }

    for (int number = served + 1; number <= ownerCount; ++number) {
        await(serveOwner(number));
        // Neither this walk nor those of the next line are awaited, so the queue moves up while
        // the owner leaves.
        sendHome(owner(number));
        for (int next = number + 1; next <= ownerCount; ++next) stepAside(owner(next), 100);
    }
    thing("dogHit").solid();
    ownersHelped_.finish();
}

Story MyPets::serveOwner(int number) {
    // Chosen anew if the player leaves before this owner is served, since nothing is stored until
    // the pet is found.
    const int pet = oneOf({0, 1, 2});
    await(silence(*this)); // The assistant explains what to do, and the player may talk to others as well.
    while (true) {
        await(describePet(owner(number), fmt::format("pet{}", pet + 1)));
        // Waits for the second tap on an open cage. A wrong animal leads back to the description.
        await(petOffered_);
        const Ref<Clip> animal = animalIn(openCage_);
        // The frame set by fillCages() is the record of which animal a cage holds, so the label of
        // the wanted pet is turned into a frame to compare.
        if (animal->currentFrame() == animal->frameOf(petsOfOwners[number - 1][pet])) break;
        await(spokenTurn(owner(number), "wrong"));
    }
    animalIn(openCage_)->setVisible(false);
    setTappable(openCage_, false);
    // Forgotten, so that the next tap does not close this cage, which stays open and empty.
    openCage_ = {};
    sound("effects/points_ping_02d.mp3");
    // Stored before the thanks, so the pet counts as returned even if the player leaves during the
    // line.
    if (number == ownerCount) store(MATCHED_PETS);
    else store(isHome(petsOfOwners[number - 1][pet]));
    await(spokenTurn(owner(number), "thanks"));
}

Story MyPets::describePet(Character owner, std::string line) {
    owner.setCurrent(line); // Whoever wants to hear it again can tap the owner.
    // Both locks last until the line has been spoken and this story ends, so no cage can be tapped
    // during the description.
    const auto locked = blockInput();
    const auto view = lockCamera(owner);
    ask(owner, line);
    await(spoken(*this, owner));
}

// The owner is passed by value, because serveOwners() does not wait: a reference to its temporary
// would dangle after the first suspension.
Story MyPets::sendHome(Character owner) {
    setTappable(owner, false);
    await(stepAside(owner, -700));
    remove(owner);
}

Story MyPets::findRob() {
    await(ownersHelped_);
    // Undoes what serveOwners() did to the assistant.
    setTappable(character("lostPetAssistant"));
    emptyCages();

    const Character judge = character("judge"), rob = character("rob");
    stepAside(judge, 350);
    await(spokenTurn(judge, "thanks"));
    clip("basket").stop(0);
    rob.show();
    lookForKid("rob", {.runTo = door("door2")});
    // lookForKid() runs on by itself. The judge's line follows the event and does not wait for
    // that story's end.
    await(event(FOUND_ROB));
    await(spokenTurn(judge, FOUND_ROB));
}

Done MyPets::spokenTurn(const Character& speaker, const std::string& line) {
    // Set first, so that a tap on the speaker repeats this line.
    speaker.setCurrent(line);
    return sayInView(speaker, line);
}

// Each owner has one, and they come in order.
int MyPets::petsHome() const {
    // The count below would stop at 3, because the fourth pet has no event of its own.
    if (stored(MATCHED_PETS)) return ownerCount;
    return static_cast<int>(std::ranges::count_if(petsOfOwners | std::views::join,
                                                  [this](std::string_view pet) { return stored(isHome(pet)); }));
}

Character MyPets::owner(int number) const { return character(fmt::format("owner{}", number)); }

} // namespace game::family
