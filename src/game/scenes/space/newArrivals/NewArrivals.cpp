/*
 * Tells the arrival as a chain in which each story sets off the next. The player is given the
 * dictionary, then the catching machine, whose card starts losePet(). That stores LOST_PET, which
 * lets the attacks begin, and foiling the trickster leads to givePetBack(). loaded() enters the
 * chain at the right place by looking at the cards and marks that the player already has.
 */
#include "game/scenes/space/newArrivals/NewArrivals.h"

#include "game/components/hit/hits.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/ui/popup/HowToPlay.h"
#include "game/util/EntityUtils.h"

namespace game::space {

namespace {

// y grows downwards, so the tower's 1450 is higher up than the platform's 1564.
constexpr double platformY = 1564, towerY = 1450; // Whoever stands on the tower is above the second.
constexpr Point belowTower{2400, platformY}, besideTower{3000, platformY}, towerTop{2780, 1120};

} // namespace

void NewArrivals::loaded() {
    SpaceScene::loaded();
    setupProfessor();
    setUpTrickster(PURPLE_TRICKSTER);

    for (const char* behind : {"front", "traveler1", "traveler2"}) thing(behind).toBack(); // They wait at the belt.
    clip("petZone").setAlpha(0);
    setUpItems({PET}, LOST_PET, true);
    // The time between the theft and the foiling. On a visit in that time the pet sits at the top
    // and Stacey is crying again.
    const bool isLost = stored(LOST_PET) && !stored(foiled(PURPLE_TRICKSTER));
    clip("pet2").stop(isLost ? "top" : "ground");
    if (isLost) cry();
    if (stored(foiled(PURPLE_TRICKSTER))) take(PET); // Stacey has thanked for it.
    if (stored(LOST_PET)) randomTricksterAttacks();
    // Runs for as long as the scene does, whatever the state of the pet.
    keepTowerSafe();
    on(foiled(PURPLE_TRICKSTER), &NewArrivals::givePetBack);
    if (!stored(caught(PURPLE_TRICKSTER))) sendToGate();

    if (has(CATCHING_MACHINE)) {
        for (const char* gone : {"tricksterMachine", "teleportLights"}) remove(clip(gone));
    } else takeMachine();
    task("gotItem_space_trickster_catching_machine", LOST_PET, &NewArrivals::losePet);
    // The dictionary is the first gift, so not having it marks a first visit. takeMachine() is
    // already waiting by then, but the player can't tap its lights before the introduction is
    // over.
    if (!has(PICTURE_DICTIONARY)) meetEverybody();
    remind(*this, stored(LOST_PET) ? "gate1" : "porter");
}

Story NewArrivals::meetEverybody() {
    {
        const auto locked = lockControls();
        await(give(PICTURE_DICTIONARY));
        // Kept before the trickster is moved to the platform for its speech, so that it can be put
        // back afterwards.
        const Place home = trickster;
        trickster.standAt({1024, platformY});
        trickster.face(player());
        {
            const auto view = lockCamera(trickster);
            await(wait(1));
            await(trickster.say("intro"));
        }
        await(wait(1));
        trickster.put(home);
        await(fadeProfessor());
        await(professor.say("intro"));
        await(fadeProfessor(false));
        // This view lasts as long as the lock around it. The camera is therefore back with the
        // player when the lesson begins.
        const auto view = lockCamera(clip("teleportLights")); // They are far out of sight.
        await(wait(2.5));
    }
    teachToPlay(*this);
}

Story NewArrivals::takeMachine() {
    const Thing machine = clip("tricksterMachine"), lights = clip("teleportLights");
    lights.play();
    machine.setAlpha(0);
    setTappable(lights);
    letTricksterBoast();
    await(lights.clicked());
    const auto locked = lockControls();
    // Ends the laughing that letTricksterBoast() has set up, since there is a machine now.
    EntityUtils::removeInteraction(trickster);
    remove(lights);
    await(machine.move(1, {.alpha = 1}));
    await(give(CATCHING_MACHINE));
    remove(machine);
}

// Until there is a machine to catch it with, a tap on the trickster only makes it laugh.
void NewArrivals::letTricksterBoast() {
    trickster.art()->setPointerEnabled(true);
    setTappable(trickster);
    removeHint(trickster);
    const auto boast = [](Entity&, Character& trickster) {
        // Taps during its speech are ignored, or each of them would start the line anew.
        if (!trickster.isSpeaking()) trickster.say("intro");
    };
    trickster.onClick(this, boast, trickster);
}

Story NewArrivals::losePet() {
    const Thing zone = clip("petZone"), pet = clip("pet2");
    // The left edge of the zone, whose x is its middle. With a middle of 1000 and a width of 200
    // the story would begin at 900.
    await(player().passes({.rightOf = zone.x() - zone.width() / 2}));
    ScopedLock locked = lockControls();
    {
        const auto view = lockCamera(trickster);
        await(trickster.walkTo(belowTower));
        // Isn't awaited, so the trickster walks on while the camera follows the pet to the top.
        trickster.walkTo(besideTower);
        panSlowlyTo(towerTop);
        await(pet.play("aTop"));
        await(wait(1));
    }
    cry();
    // Stored after the film, so a player who leaves during it sees it again. The item is set up
    // afterwards, because it depends on this mark.
    store(LOST_PET);
    setUpItems({PET}, LOST_PET);
    trickster->get<hit::Hazard>()->active = true; // It runs the player over.
    await(trickster.walkTo({player().x() - 100, platformY}));
    randomTricksterAttacks();
    locked.release();
    await(askInView(character("stacey"), LOST_PET));
}

// The trickster has no head for heights, or nobody would ever get to the top.
Story NewArrivals::keepTowerSafe() {
    while (true) {
        await(player().passes({.above = towerY}));
        setAttacking(false);
        await(player().passes({.below = towerY}));
        // Before the pet is lost there are no attacks to go back to, so climbing down must not
        // start them.
        setAttacking(stored(LOST_PET));
    }
}

void NewArrivals::cry() { keepDoing(character("stacey"), Anim::Cry); }

Story NewArrivals::givePetBack() {
    // Without the card there is nothing to hand over, and neither the film nor the laughing is
    // played.
    if (!has(PET)) co_return;
    const Character stacey = character("stacey");
    setAttacking(false);
    {
        const auto locked = lockControls();
        // The card has to fly while the player still owns it, and is taken when it has arrived.
        await(flyCard(PET, stacey));
        take(PET);
    }
    clip("pet2").stop("ground");
    stacey.animate({Anim::Laugh, Anim::Stand});
    showTricksterHud();
}

Story NewArrivals::sendToGate() {
    // Stacey speaks last, after the capture has been played and the cards have landed, so that
    // nothing covers her words. loaded() doesn't start this once the trickster has been caught.
    await(event(caught(PURPLE_TRICKSTER)));
    await(captureEnds());
    await(cardsLanded());
    await(askInView(character("stacey"), caught(PURPLE_TRICKSTER)));
}

} // namespace game::space
