/*
 * Runs the sign puzzle, the gate and the return of the animals. mendSign lets the player drag the
 * pieces into place; success stores FIXED_ANIMAL_SIGN, and letVisitorsIn opens the gate and starts
 * the trickster's attacks. handOutAnimals gives out the animals as cards, and takeHome takes one
 * off homeless_ when its card is used near its sign. Emptying that list brings the toy that foils
 * the trickster. On a later visit, loaded and findHomeless rebuild this state from stored events
 * and the cards held.
 */
#include "game/scenes/space/animals/Animals.h"

#include "engine/ShellApi.h"
#include "game/scene/asking.h"
#include "game/scene/reminding.h"
#include "game/scene/sceneEffects.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"

namespace game::space {

namespace {

constexpr char OPEN_TELEPORT[] = "open_teleport_animals";

constexpr Point signCenter{1440, 950}, insideGate{2160, 1184}, keeperInZoo{2270, 1184}, besideKeeper{2380, 1184};
constexpr double floorY = 1228;

// In the order in which the keeper asks for them.
constexpr const char* animals[] = {SpaceNames::SNAFFLE_QUAG, SpaceNames::WAFFLER, SpaceNames::VOODLE,
                                   SpaceNames::GROGGLY_SKIFF, SpaceNames::NUM_NUM};

} // namespace

void Animals::loaded() {
    SpaceScene::loaded();
    keeper_ = character("keeper");
    // Comes before foilTricksterWith, which needs the trickster's id.
    setUpTrickster(ORANGE_TRICKSTER, {.left = 1200, .right = 5700});
    reportOn(ANIMALS, "good_work");
    foilTricksterWith(TOY);
    showPlace();
    findHomeless();
    on("play_animal_sign", &Animals::mendSign);
    on("start_pen_game", &Animals::handOutAnimals);

    if (firstVisit) tricksterMockPlayer("intro");
    remind(*this, "gate4");
    if (!stored(FIXED_ANIMAL_SIGN)) {
        for (const char* waiting : {"animalGame", "block0"}) clip(waiting).leadsTo(keeper_);
        return;
    }
    // From here on the sign was mended on an earlier visit, so the outcome of mendSign and
    // letVisitorsIn is set up without playing it.
    openGate();
    clip("animalGame").stop("whole");
    for (const char* visitor : {"alienA", "alienB"}) remove(character(visitor));
    if (stored(caught(ORANGE_TRICKSTER))) return;
    keeper_.standAt({keeperInZoo.x, floorY});
    keeper_.face(Facing::Right);
    randomTricksterAttacks();
}

void Animals::showPlace() {
    for (const Thing& insect : clips("insect", 0, 13)) insect.play();
    for (const Thing& bird : clips("bird", 1, 2)) bird.play();
    for (const Thing& fire : clips("fire", 0, 4)) fire.play();
    clip("block1").toFront(); // The barrier, before whoever stands at the gate.
    clip("front").toFront();
    on(OPEN_TELEPORT, &Animals::lightTeleport);
    if (stored(OPEN_TELEPORT)) lightTeleport();
}

void Animals::lightTeleport() { clip("teleportLights").play("on"); }

// --- The sign

Story Animals::mendSign() {
    const Thing sign = clip("animalGame");
    setTappable(sign, false); // Now the pieces take the taps.
    {
        const auto held = lockAvatar() + blockApproaches() + lockCamera(signCenter);
        keeper_.face(Facing::Right);
        // Pieces left from a failed try are still there, reset and locked, and only need
        // unlocking.
        if (pieces_) pieces_->lockDrags(false);
        else {
            pieces_ = dragAndDrop(sign, {this, &Animals::placed}, {.mistakes = 3});
            pieces_->failed.add(this, &Animals::stopMending);
            for (const auto& parts : {pieces_->dropList, pieces_->dragList})
                for (const Ref<Entity>& part : parts) keepInSight(part);
        }
        // A fresh Done for each try: the old one is over, and placed ignores drops while it is.
        mending_ = Done();
        await(askUntil(mending_, keeper_));
        if (!pieces_->allDropsSatisfied()) {
            pieces_->resetDrops();
            pieces_->lockDrags();
            setTappable(sign);
        } else {
            store(FIXED_ANIMAL_SIGN);
            // The remark on the last piece may still be spoken; the pieces stay until it ends.
            await(comment_);
            sign.stop("whole");
            removeGroup(pieces_);
            pieces_ = nullptr;
        }
    }
    // The stored event tells how the try ended, because pieces_ is null after success. The locks
    // are off by now.
    if (stored(FIXED_ANIMAL_SIGN)) {
        letVisitorsIn();
        co_return;
    }
    await(keeper_.say("look_again")); // Whoever talks to her at once is heard.
    keeper_.face(Facing::Left);
}

void Animals::placed(Entity&, Entity&, bool right) {
    if (mending_.isOver()) return; // The pieces are on their way back.
    const bool whole = pieces_->allDropsSatisfied();
    // Completion comes first: the last right piece gets "completed", not "correct".
    comment_ = keeper_.say(whole ? "completed" : right ? "correct" : "wrong");
    if (whole) stopMending();
}

Story Animals::letVisitorsIn() {
    const Character first = character("alienA"), second = character("alienB");
    openGate();
    {
        const auto held = lockControls() + lockCamera(first);
        await(wait(0.5));
        await(first.sayCurrent());
        await(second.sayCurrent());
    }
    // Nothing here waits for these walks or for the keeper's, so the player is free at once.
    for (const Character& visitor : {first, second}) walkOff(visitor, insideGate);
    randomTricksterAttacks();
    moveKeeper();
}

Story Animals::moveKeeper() {
    setApproachable(keeper_, false);
    const Done walk = keeper_.walkTo(keeperInZoo, {.face = Facing::Right});
    standFirm(keeper_); // The trickster does not knock him over.
    await(walk);
    setApproachable(keeper_, true);
}

void Animals::openGate() {
    for (const Thing& part : clips("block", 0, 1)) part.stop("open");
    setTappable(clip("block0"), false);
    remove(thing("wall"));
}

// --- The animals' homes

// Whoever has left in between still carries those that he hasn't taken home.
void Animals::findHomeless() {
    // Used-up cards count only while another animal is still held. If just WAFFLER and NUM_NUM are
    // held and the rest are used up, three signs are shown and homeless_ keeps those two in the
    // keeper's order. With none held and the trickster not foiled, all five are homeless again.
    const bool hasBegun = std::ranges::any_of(animals, [this](const char* animal) { return has(animal); });
    for (const std::string animal : animals) {
        const bool isHome = stored(foiled(ORANGE_TRICKSTER)) || (hasBegun && shellApi->checkItemUsedUp(animal));
        clip(animal + "_sign").show(isHome);
        if (!isHome) homeless_.push_back(animal);
        else if (has(animal)) take(animal); // From a save in which the last one was still on its way.
    }
    // Otherwise the keeper's current line stays as it is, since the animals have yet to be handed
    // out.
    if (!homeless_.empty() && has(homeless_.front())) keeper_.setCurrent(homeless_.front());
}

Story Animals::handOutAnimals() {
    if (homeless_.empty()) co_return; // The last one came home while she was speaking.
    // If the first is held, the cards were given before, and the keeper only asks again.
    if (!has(homeless_.front())) {
        const auto held = lockControls();
        await(giveAll({GROGGLY_SKIFF, WAFFLER, NUM_NUM, VOODLE, SNAFFLE_QUAG}));
    }
    keeper_.setCurrent(homeless_.front());
    await(keeper_.say(homeless_.front()));
}

// Cards of animals already home, like other cards, go to the base scene.
Story Animals::useCard(std::string card) {
    return std::ranges::count(homeless_, card) ? takeHome(card) : SpaceScene::useCard(card);
}

Story Animals::takeHome(std::string animal) {
    constexpr double reach = 200;
    const auto isAtHomeOf = [this](const std::string& animal) {
        return std::abs(player().x() - clip(animal + "_sign").x()) < reach;
    };
    const bool isRight = isAtHomeOf(animal);
    std::string answer = "correct_pen";
    // The signs of animals already home count here too, so standing at one of them gives
    // "wrong_pen".
    if (!isRight) answer = std::ranges::any_of(animals, isAtHomeOf) ? "wrong_pen" : "no_pen";
    await(inventoryClosed());
    setAttacking(false);
    {
        const auto held = lockControls();
        const Done home = isRight ? Done(bringHome(animal, clip(animal + "_sign"))) : Done::already();
        // Relies on bringHome having erased the animal before its first wait. With the last one,
        // the reward replaces the "correct_pen" answer, and the player walks to the keeper once
        // the animal is home.
        if (homeless_.empty()) {
            await(reward(keeper_, "completed_pens", meetKeeper(home))); // A toy, which foils the trickster.
        } else {
            await(home);
            await(wait(1));
            await(sayInView(keeper_, answer));
        }
    }
    setAttacking(true);
    if (homeless_.empty()) co_return;
    keeper_.setCurrent(homeless_.front());
    sayInView(keeper_, isRight ? homeless_.front() : animal); // What that one likes. A tap would lead back to her.
}

Story Animals::bringHome(std::string animal, Thing home) {
    std::erase(homeless_, animal);
    const Done landed = flyCard(animal, home);
    take(animal); // Who leaves now has brought it home.
    await(landed);
    home.show();
    await(sound("effects/ping01.mp3"));
}

Story Animals::meetKeeper(Done allAreHome) {
    await(allAreHome);
    await(player().walkTo(besideKeeper, {.face = Facing::Left}));
}

} // namespace game::space
