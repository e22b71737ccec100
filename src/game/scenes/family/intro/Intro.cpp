/*
 * Stages the station. INTRO_SHOWN decides on loading between the arrival by train and the station
 * at rest. arrive() plays its steps one after another under a lock and ends in setUpStation(),
 * which later visits call at once. There FOUND_OSCAR decides whether his reveal is still to come
 * or only the gifts and the open way are left.
 */
#include "game/scenes/family/intro/Intro.h"

#include "engine/util/ScreenEffects.h"
#include "game/data/scene/SceneData.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/family/intro/HelpFamily.h"
#include "game/util/SceneUtil.h"

#include <fmt/core.h>

namespace game::family {

namespace {
// In the order of their marks, "c1hit1" to "c8hit1".
constexpr std::array<std::string_view, 8> kids{"zak", "rita", "millie", "oscar", "penny", "neil", "tracy", "rob"};
constexpr double platformY = 1090;

// Kids count from 0 but marks from 1: Oscar, at 3, lines up at "c4hit1" and runs to "c4hit2".
std::string mark(size_t kid, int number) { return fmt::format("c{}hit{}", kid + 1, number); }
} // namespace

void Intro::init(Container* parentContainer) {
    if (!stored(INTRO_SHOWN)) SceneUtil::removeIslandParts(this);
    FamilyScene::init(parentContainer);
}

void Intro::loaded() {
    FamilyScene::loaded();
    clip("giraffe").play();
    clip("gull").play();
    if (stored(INTRO_SHOWN)) {
        removeTrain();
        setUpStation();
    } else arrive();
}

// --- the first visit

Story Intro::arrive() {
    removeBalloon();
    hideFindPersonUI();
    ScopedLock locked = lockControls();
    await(stepOffTheTrain());
    await(lineUp());
    await(player().say("name"));
    // All three run at the same time, and the scene goes on when the longest has ended.
    await(all(player().say("count"), runAndHide(), screenEffects->fadeToBlack(3)));

    // Not awaited, so the children are removed and Oscar is put in his place while the picture is
    // only starting to come back.
    screenEffects->fadeFromBlack(0.3);
    locked.release();
    // Stored after the whole arrival, so whoever quits during it sees it again from the start.
    store(INTRO_SHOWN);
    setUpStation();
    addFindPersonUI();
    open<HelpFamily>();
}

Story Intro::stepOffTheTrain() {
    const Thing train = clip("train"), stop = clip("outTrain");
    const Character you = player();
    // Sorting by depth would undo the order set by hand below.
    stopSortingByDepth();
    you.hide();
    you.put({stop.x() - 150, stop.y() - 50}); // Above the carriage's floor.
    train.toBack();
    // The later call ends up furthest back, so the player stands behind the train.
    you.toBack();
    cutTo(stop);
    sound("effects/train_arr.mp3");
    await(train.move(4, {.x = stop.x(), .ease = Ease::QuadOut}));

    // He has waited unseen at the stop, and appears only when the train stands in front of him.
    you.show();
    await(moveTrainDoors("open"));
    lookAt(you);
    await(you.walkTo({stop.x(), you.y()}, {.face = Facing::Left, .speed = 150}));
    you.toFront();
    remove(thing("deckPlatform")); // He steps down.
    await(wait(1));
    await(moveTrainDoors("close"));

    sound("effects/train_dep.mp3");
    await(train.move(4, {.x = -2000, .ease = Ease::QuadIn}));
    removeTrain();
}

// Also called when a later visit loads, as the arrival that would clear these parts away is not
// played then.
void Intro::removeTrain() {
    for (const char* part : {"train", "deckPlatform", "edge"}) remove(thing(part));
}

Story Intro::moveTrainDoors(std::string label) {
    // The first door is not awaited, so both move together, and the second one tells when they are
    // done.
    clip("train.door1").play(label);
    await(clip("train.door2").play(label));
}

Done Intro::lineUp() {
    std::vector<Done> walks;
    for (size_t kid = 0; kid < kids.size(); ++kid) {
        const double x = clip(mark(kid, 1)).x();
        // A child whose mark is at 700 looks right at a player at 900. One at 1100 looks left.
        const Facing towardsPlayer = x < player().x() ? Facing::Right : Facing::Left;
        walks.push_back(character(kids[kid]).walkTo({x, platformY}, {.face = towardsPlayer}));
    }
    return all(walks);
}

// The children only run to their second marks. It is setUpStation() that removes them, all but
// Oscar.
Done Intro::runAndHide() {
    std::vector<Done> walks;
    for (size_t kid = 0; kid < kids.size(); ++kid)
        walks.push_back(character(kids[kid]).walkTo({clip(mark(kid, 2)).x(), platformY}));
    return all(walks);
}

// --- every visit

void Intro::setUpStation() {
    on(GAVE_TRAIN_TICKET, &Intro::sendOnwards);
    // On a later visit the event does not come again, so what it did is repeated here.
    if (stored(GAVE_TRAIN_TICKET)) sendOnwards();
    for (const std::string_view kid : kids)
        if (kid != "oscar" || stored(FOUND_OSCAR)) remove(character(kid));

    if (stored(FOUND_OSCAR)) {
        remove(clip("box"));
        clearTheWay();
        giveOscarsGifts();
    } else {
        // This runs up to its wait for the box and returns, so the barrier below is in force while
        // Oscar is still hidden.
        findOscar();
        // Past x 1675 the player is sent back to 1400, until the ticket has been given.
        keepOut(
            {.line = {.rightOf = 1675}, .backTo = {1400, platformY}, .guard = "conductor", .until = GAVE_TRAIN_TICKET});
    }
}

Story Intro::findOscar() {
    const Character oscar = character("oscar");
    const Thing box = clip("box");
    collideOnlyWith(oscar, {"ground"});
    oscar.standAt(box);
    oscar.face(Facing::Left);
    stopSortingByDepth();
    // The box has to be in front of Oscar to hide him, and the player in front of both.
    box.toFront();
    player().toFront();
    box.play();
    await(box.reached());

    ScopedLock locked = lockControls();
    // Else the player might hide him.
    player().walkTo({box.x() - 110, platformY}, {.face = Facing::Right, .minTargetDelta = Point{20, 100}});
    // Started but not awaited yet: the box must vanish in the middle of the animation, when it
    // reaches "fall".
    const Done cheered = oscar.animate(Anim::Celebrate);
    await(oscar.reaches("fall"));
    remove(box);
    await(cheered);
    // Stored before he speaks, so a later visit skips the reveal and goes straight to the gifts.
    store(FOUND_OSCAR);
    clearTheWay();
    await(oscar.say("well_done"));
    await(giveOscarsGifts());
    locked.release(); // The conductor takes the ticket, and need not wait until Oscar has gone.
    await(walkOff(oscar, {sceneData->bounds->right() - 200, platformY}));
}

// A player who quit while Oscar was speaking gets them on the next visit.
Story Intro::giveOscarsGifts() {
    // One after the other: the second gift waits until the first has been given.
    await(give(PICTURE_DICTIONARY));
    await(give(ANIMAL_ALBUM));
}

// The pointing hand must not call the player back to the conductor.
void Intro::sendOnwards() { removeHint(character("conductor")); }

void Intro::clearTheWay() {
    remove(clip("luggage"));
    remove(thing("wall"));
}

} // namespace game::family
