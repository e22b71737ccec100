/*
 * Plays the first floor, where three questions share one run of sand, and the passage to the
 * second. meetGuardians turns the hourglass, then races each guardian's answer against it; a wrong
 * answer or the end of the sand crumbles the floor, and three right ones lead through
 * lowerSecondFloor to crossOver. waitOnSecondFloor sets up directly the state that this leaves,
 * with the floor down and the explorers across the gap.
 */
#include "game/scene/asking.h"
#include "game/scene/reminding.h"
#include "game/scene/tapping.h"
#include "game/scenes/tropical/myBodyInt/MyBodyInt.h"
#include "game/scenes/tropical/myBodyInt/explorers.h"

namespace game::tropical {

static constexpr double besideGrandad = 710; // The player hides nobody there.
static constexpr double besideFloor = 790;   // The hourglass stands there without its plinth.

Story MyBodyInt::meetGuardians() {
    const Thing hourglass = clip("time");
    clip("challenge2").hide();
    clip("btns0").hide();
    keepInSight(hourglass);
    thing("plat2").solid(false);

    if (!comesBack(*this)) await(thing("plat1").touched()); // Else he hears at once what to do.
    if (!stored(SEEN_GUARDIANS)) {
        player().walkTo({besideGrandad, notGiven}, {.face = Facing::Right});
        await(sayInView(character("lindy"), "wow"));
    }
    setTappable(hourglass);
    await(askUntil(hourglass.clicked(), character("grandad"), "timer"));
    setTappable(hourglass, false);
    hush();

    sand_.play();
    const Done sandIsThrough = turnHourglass();
    for (int guardian = 1; guardian <= 3; ++guardian) {
        // The order gives the winner's number: 0 is right, 1 is wrong, 2 is the sand, and only 0
        // goes on. sandIsThrough comes from outside the loop, so the time is shared: 25 seconds
        // each on two guardians leave about ten for the third.
        const Race answer = any(event("right"), event("wrong"), sandIsThrough);
        const Story question = askGuardian(guardian, answer);
        await(answer);
        if (answer.winner() == 0) {
            await(question); // He says "Yes!", and the sand no longer counts.
            continue;
        }
        // Ends its locks and its repeated asking at once, so that the fall isn't held up by the
        // guardian's line.
        question.cancel();
        sand_.stop(0);
        hush();
        crumbleFloor();
        co_return;
    }
    await(lowerSecondFloor());
    await(crossOver());
}

// Completes when all the sand has run through.
Done MyBodyInt::turnHourglass() {
    constexpr double answerTime = 60;
    const Thing top = clip("time.timerMc.topMask"), bottom = clip("time.timerMc.bottomMask");
    clip("time.timerMc").move(1, {.rotation = 180, .ease = Ease::BounceOut});
    top.move(1, {.rotation = 180, .ease = Ease::QuadIn});
    // The delay of 1 lets the glass finish turning before the sand level moves, so the returned
    // move completes 61 seconds after the start.
    bottom.move(answerTime, {.scaleY = 1, .ease = Ease::Linear, .delay = 1});
    return top.move(answerTime, {.y = 0, .scaleY = 0, .ease = Ease::Linear, .delay = 1});
}

// The choices can close without an answer. Then the guardian asks again.
Story MyBodyInt::askGuardian(int number, Done answered) {
    const std::string id = "guardian" + std::to_string(number);
    const Character guardian = speaker(id, clip(id));
    const auto locked = lockAvatar() + lockCamera(guardian);
    player().walkTo({guardian.x() - 100, player().y()}, {.face = Facing::Right});
    if (number > 1) clip("time").move(1.5, {.x = guardian.x() - 275, .y = besideFloor}); // It stays in view.
    // Chosen once, before the loop, so a guardian who asks again repeats the same question.
    const std::string question = oneOf({"q1", "q2", "q3"});
    while (!answered.isOver()) {
        await(guardian.say(question));
        // The pause lets an answer arrive before the loop tests for it; without one, the question
        // is said again after a second.
        await(any(answered, wait(1)));
    }
}

void MyBodyInt::crumbleFloor() {
    constexpr int lastStone = 30;
    sound("effects/stone_door.mp3");
    thing("plat1").solid(false);
    for (const Thing& stone : clips("challenge1.stone", 0, lastStone))
        fall(stone, {25 + 100 * randomUnit(), 0}, 45 + 45 * randomUnit());
}

Story MyBodyInt::lowerSecondFloor() {
    const auto locked = lockControls();
    const Character grandad = character("grandad");
    const Thing floor = clip("challenge2");
    clip("btns0").show();
    floor.show();
    // Runs on under the celebration and the walk, and is awaited only together with Grandpa's
    // line. plat2 turns solid after that, since it would otherwise hold people where the floor
    // hasn't arrived yet.
    const Done lowered = floor.move(5, {.y = secondFloorY});
    store(passedChallenge(1));
    await(celebrate());
    setTappable(grandad, false);
    character("lindy").walkTo({player().x() - 100, player().y()});
    character("joe").walkTo({player().x() - 200, player().y()});
    await(grandad.walkTo({player().x() + 100, player().y()}));
    const auto view = lockCamera(Point{player().x() + 340, player().y()}); // The gap, and the floor behind it.
    grandad.say("gj");
    await(all(lowered, grandad.lineEnds())); // Lindy still answers.
    thing("plat2").solid();
}

// Whoever tapped them from the first floor would walk into the gap.
Story MyBodyInt::waitOnSecondFloor() {
    clip("challenge2").put({notGiven, secondFloorY});
    for (const Explorer& explorer : explorers) {
        character(explorer.id).standAt({explorer.waitsAt, secondFloorY});
        setTappable(character(explorer.id), false);
    }
    if (stored(passedChallenge(4))) {
        const Character grandad = character("grandad");
        grandad.put(besideLastStones);
        setTappable(grandad);
        grandad.sayCurrent(); // Where to go on
    }
    await(thing("plat2").touched());
    for (const Explorer& explorer : explorers) setTappable(character(explorer.id));
    const bool callsOnNextFloor = stored(passedChallenge(2)) && !stored(passedChallenge(4));
    // Has to follow the loop, which makes everybody tappable. With challenge 2 stored and 4 not,
    // he can't be tapped here, because his next line belongs to a higher floor; in the other cases
    // he can.
    setTappable(character("grandad"), !callsOnNextFloor);
    if (!stored(passedChallenge(2)) && comesBack(*this)) approach(character("grandad")); // The stones wait for him.
}

Story MyBodyInt::crossOver() {
    await(thing("plat2").touched());
    for (const Explorer& explorer : explorers)
        character(explorer.id).walkPath({{2275, 900}, {2450, 650}, {explorer.waitsAt, secondFloorY}});
    setTappable(character("grandad"));
}

} // namespace game::tropical
