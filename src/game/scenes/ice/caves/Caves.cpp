/*
 * Runs three stories side by side, all started by loaded(): a lever opens the ice door, a typed
 * code and a quiz free two prisoners, and the player tells three children the way. Each looks at
 * its stored event first, so that a later visit begins with what was reached before. They meet at
 * the door: guideChildren() shuts it and has pull() open it again, and the prisoners' last line
 * depends on whether it is open. The quiz reports through finishedActivity(), which sets
 * passedQuiz_ for crackCode().
 */
#include "game/scenes/ice/caves/Caves.h"

#include "engine/ShellApi.h"
#include "engine/util/PlatformUtils.h"
#include "game/scene/afterwards.h"
#include "game/scene/asking.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"
#include "platform/display/Container.h"

namespace game::ice {

namespace {
constexpr const char* RIGHT_LEVER = "l2";
constexpr double leverUp = 960, leverDown = 990;

constexpr std::string_view CODE = "5816";
constexpr Point besideKeypad{1440, 1524}, topOfLadder{1440, 800};
constexpr double slide = 2000; // Whoever falls that deep comes out at the entrance.

constexpr Point wayOut{5400, 1850};
const std::vector<std::string> KIDS{"char3", "char4", "char5"};
constexpr int stretches = 4, beforeDoor = 2;             // The second ends at the levers.
constexpr double besideLeader = 50, behindLeader = 0.25; // In pixels and in seconds.

// Frames count from 0, so the last one is frameCount() - 1.
void showEnd(const Thing& clip) { clip.stop(clip.frameCount() - 1); }
} // namespace

void Caves::loaded() {
    IceScene::loaded();
    clip("wall").show(); // Hits start out invisible.
    // Outro stores SAW_SUMMER just before it leads here.
    clip("summer").show(stored(SAW_SUMMER));
    clip("summer").toBack();
    setUpLevers();
    freePrisoners();
    findWayOut();
    if (!stored(DIRECTION_SKILLS)) character("char3").sayCurrent(); // He knows what to do next.
}

// --- the ice door

void Caves::setUpLevers() {
    if (stored(OPENED_DOOR)) {
        clip("wall").solid(false);
        showEnd(clip("wall"));
        return;
    }
    for (const Thing& lever : clips("l", 1, 3)) tryLever(lever);
}

// Each lever has a loop of its own. It checks the door only after a tap, so the first tap once the
// door is open ends the loop without moving the lever.
Story Caves::tryLever(Thing lever) {
    removeHint(lever);
    setPullable(lever);
    while (true) {
        await(anyTapped({lever}));
        if (stored(OPENED_DOOR)) co_return;
        await(pull(lever));
    }
}

// Also called by guideChildren() when the door has long been stored as open, so it must not depend
// on OPENED_DOOR.
Story Caves::pull(Thing lever) {
    sound("effects/activity_creak.mp3");
    await(lever.move(1, {.y = leverUp}));
    // The lever goes down while the door is opening. It is awaited at the end, so that tryLever()
    // takes no new tap before the lever is back in place.
    const Done back = lever.move(1, {.y = leverDown});
    if (lever.name() == RIGHT_LEVER) {
        const Thing door = clip("wall");
        sound("effects/stone_door.mp3");
        door.solid(false);
        // Stored before the animation is awaited: whoever leaves while the door is moving finds it
        // open next time.
        store(OPENED_DOOR);
        await(door.play());
        door.stop();
    } else sound("effects/activity_wrong.mp3");
    await(back);
}

// Changes only the picture and the solidity. OPENED_DOOR stays stored, so the next visit shows the
// door open again.
void Caves::shutDoor() {
    clip("wall").stop(0);
    clip("wall").solid();
}

// --- the prisoners

Story Caves::freePrisoners() {
    const Thing back = clip("trap"), front = clip("trapF");
    if (stored(RELEASED_PRISONERS)) {
        showEnd(back);
        showEnd(front);
        for (const char* prisoner : {"char1", "char2"}) remove(character(prisoner));
    } else {
        await(thing("prisonZone").touched());
        await(crackCode());
    }
    // Falls are watched only once the prisoners are free, whether just now or on an earlier visit.
    await(slideOut());
}

// The player stays at the keypad until the scientists are free.
Story Caves::crackCode() {
    const Character he = character("char1"), she = character("char2");
    ScopedLock held = lockAvatar() + blockApproaches() + lockCamera(he);
    passedQuiz_ = stored("passed_L5S7_quizgame"); // Whoever has quit at its end opens the cover at once.
    keepInSight(clip("keypad"));
    {
        // Nothing can be tapped while the player walks to the keypad, nor until he asks "who" or
        // "type_code" comes. If the quiz is passed already, there is nothing to wait for.
        const auto listening = blockInput();
        await(player().walkTo(besideKeypad, {.face = Facing::Right}));
        if (!passedQuiz_) await(any(player().say("who"), event("type_code")));
    }

    for (const Character& prisoner : {he, she}) prisoner.onClick(this, &Caves::repeatCode);
    setTappableInside(clip("keypad"));
    std::vector<Thing> keys;
    // The keys must stand in the order of their digits, because the index of the winner is taken
    // as the digit below: "keypad.b5" is at index 5, and '0' + 5 is '5'.
    for (char digit = '0'; digit <= '9'; ++digit) keys.push_back(button(std::string("keypad.b") + digit));
    for (std::string typed; !passedQuiz_;) {
        const Race key = anyTapped(keys);
        await(key);
        sound("effects/activity_tick.mp3");
        typed += static_cast<char>('0' + key.winner());
        // A key that was missed before doesn't count: the last four must be right.
        const bool right = typed.ends_with(CODE);
        // A wrong code is noticed only at every fourth key, but a right one at once. With "9581"
        // he says "try again"; a 6 then makes "95816", which ends with the code.
        if (!right && typed.size() % CODE.size() != 0) continue;
        hush(); // One of them may still be speaking.
        if (right) {
            await(she.say("right"));
            await(playActivity("L5S7_quizgame"));
            // After a failed quiz the code has to be typed again, and the count of four keys
            // starts afresh.
            typed.clear();
            if (!passedQuiz_) she.say("again");
        } else he.say("try again");
    }

    // From here on a later visit finds the prisoners gone, even if the player leaves before the
    // trap has opened.
    store(RELEASED_PRISONERS);
    ScopedLock listening = blockInput();
    for (const Character& prisoner : {he, she}) setTappable(prisoner, false);
    const Thing back = clip("trap"), front = clip("trapF");
    he.move(1, {.y = 1625, .ease = Ease::Linear});
    she.move(0.9, {.y = 1575, .ease = Ease::Linear});
    back.play();
    await(front.play());
    back.stop();
    front.stop();
    // While the door is shut there is still a lever to pull, so she takes leave only if it is
    // open.
    const Done said = she.say(stored(OPENED_DOOR) ? "goodbye" : "thanks");
    await(spoken(*this, she));
    listening.release(); // He may go to the lever.
    held.release();
    // The player is free by now, but the two stay until her line is over.
    await(said);
    for (const Character& prisoner : {he, she}) walkOff(prisoner, topOfLadder, {.minTargetDelta = Point{15, 50}});
}

// Whichever of the two is tapped, she is the one who is addressed. While he is speaking the tap
// does nothing, so his line isn't cut short.
void Caves::repeatCode() {
    const Character he = character("char1"), she = character("char2");
    if (!he.isSpeaking()) address(she);
}

Story Caves::slideOut() {
    await(player().passes({.below = slide}));
    goTo<Caves>();
}

// --- the children

Story Caves::findWayOut() {
    if (stored(DIRECTION_SKILLS)) {
        for (const std::string& child : KIDS) remove(character(child));
        co_return;
    }
    await(thing("endZone").touched());
    announce(REACHED_CAVE_EXIT);
    {
        // Held for the walk only. usePda() keeps the player still by itself and gives the controls
        // back.
        const auto locked = lockControls();
        await(player().walkTo(wayOut, {.face = Facing::Left}));
    }
    await(usePda());
    await(guideChildren());
    announce(PDA_GOOD_WORK);
}

Story Caves::guideChildren() {
    const auto held = lockAvatar() + blockApproaches();
    // He speaks from far away, and the echo answers.
    player().stayAwake();
    voiceOn(*this, overlayContainer, shellApi->viewport() - Point{150, 100}, "directions");
    for (const std::string& child : KIDS) setTappable(character(child), false);
    // The number of answers the children have had. With 0 or 1 the door is shut, and opens after
    // the second answer. With 2 it stays open, they walk the first two stretches without a
    // question, and ask again after the third.
    const int told = stepsDone(*this, "told_way");
    if (told < beforeDoor) shutDoor();
    await(wait(0.5));

    for (int stretch = 1; stretch <= stretches; ++stretch) {
        // The children take turns: char3, char4 and char5 lead the first three stretches, and
        // char3 leads the fourth, as 3 % 3 is 0.
        const Character leader = character(KIDS[(stretch - 1) % KIDS.size()]);
        const auto followed = lockCamera(leader);
        leader.toFront();
        await(walkTogether(leader, "path" + std::to_string(stretch)));
        if (stretch == stretches) break;
        if (stretch <= told) continue; // They know how it goes on from an earlier visit.
        await(askTheWay(leader));
        if (stretch == beforeDoor) {
            // Not awaited, so that the children needn't wait for the whole animation. The second
            // is the time the lever takes to go up, after which the door is no longer solid.
            pull(clip(RIGHT_LEVER));
            await(wait(1));
        }
    }
    for (const std::string& child : KIDS) setTappable(character(child));
}

// Completes when the leader has arrived. The others walk a little behind, and stop on both sides.
Done Caves::walkTogether(const Character& leader, const std::string& path) {
    std::vector<Point> points;
    for (const auto& point : hitContainer()->child<Container>(path)->children()) points.push_back(point->position());
    double side = besideLeader, delay = behindLeader;
    for (const std::string& id : KIDS) {
        if (id == leader.name()) continue;
        std::vector<Point> beside = points;
        // Only the last point is moved, and the sign changes each time: the first follower stops
        // 50 to the right of the leader and starts after 0.25 seconds, the second 50 to the left
        // after 0.5.
        beside.back().x += std::exchange(side, -side);
        walkBehind(character(id), std::move(beside), delay);
        delay += behindLeader;
    }
    return leader.walkPath(std::move(points));
}

// Takes its arguments by value, because it goes on after walkTogether() has returned and its
// vectors are gone.
Story Caves::walkBehind(Character child, std::vector<Point> path, double delay) {
    await(wait(delay));
    await(child.walkPath(std::move(path)));
}

// On a phone, the camera shows the player while he answers.
Story Caves::askTheWay(Character child) {
    const bool onPhone = PlatformUtils::isMobileOS() && !PlatformUtils::isDesktopApp();
    // Listens before the first question, so that "next" can't be missed. Until it has come, the
    // child asks again after each talk.
    const Done understood = event("next");
    while (!understood.isOver()) {
        await(child.say("q"));
        ScopedLock answering;
        if (onPhone) {
            answering = lockCamera(player());
            await(wait(1));
        }
        const Done talk = child.say("way");
        // The camera goes back to the child as soon as the player has finished his line, while the
        // child may still be replying. If the talk ends without such a line, that releases it too.
        await(any(player().lineEnds(), talk));
        answering.release();
        await(talk);
    }
}

} // namespace game::ice
