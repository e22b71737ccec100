/*
 * Plays a small level with a simulated mouse or finger and checks how the avatar moves, which
 * states it passes through and where it comes to rest. A test writes its data files, enters the
 * level with some extra art, presses or taps, and lets game time pass until a condition holds or a
 * limit runs out. The level collects the states in its visited list, which tests clear when only
 * later states matter. Many tests repeat themselves for both devices or for several frame rates,
 * since the outcome must not depend on them.
 */
#include "game/components/animation/RigAnimation.h"
#include "game/components/input/Input.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/MotionControl.h"
#include "game/group/walking.h"
#include "game/scene/tapping.h"
#include "game/util/CharUtils.h"
#include "game/util/SceneUtil.h"
#include "support/avatarLevel.h"

#include <fmt/core.h>

using namespace game;

namespace {

using Visited = std::vector<std::string>;

// Looks for the states in this order, with others allowed in between. The search goes on from the
// last match and not behind it, so the same name twice in a row is satisfied by a single entry. On
// failure it prints the visited states.
bool wentThrough(const AvatarLevel& level, const Visited& states) {
    auto at = level.visited.begin();
    for (const std::string& state : states)
        if ((at = std::find(at, level.visited.end(), state)) == level.visited.end()) {
            MESSAGE(fmt::format("the states were: {}", fmt::join(level.visited, " ")));
            return false;
        }
    return true;
}

// Complete with its outer element, as the file needs it. The id must be that of the art which is
// to hurt.
constexpr char spikes[] = "<hits><hit id='spikes'><c type='hazard'><knockBackVelocity><x>300</x><y>400</y>"
                          "</knockBackVelocity></c></hit></hits>";

// Lets the game run on while it waits, so whatever a test reads afterwards comes from a later
// moment.
bool comesToStand(AvatarLevel& level) {
    return level.within(6, [&] { return level.state() == "stand"; });
}

} // namespace

TEST_CASE(
    "a held mouse button makes the avatar walk, run and skid on smooth ground, at the same speeds at any frame rate") {
    for (const double rate : {20, 60, 144}) {
        CAPTURE(rate);
        AvatarLevel level(AvatarLevel::MOUSE, rate);
        // The file has to be in place before the level is entered.
        level.file(
            "hits.xml",
            "<hits><hit id='baseGround'><c type='platform'><friction><x>900</x><y>0</y></friction></c></hit></hits>");
        level.enter();
        const Point start = level.position();
        level.press(start + Point{450, 0});
        // The time allowed is two steps of 1/30 s plus two frames: about 0.17 s at 20 frames a
        // second and 0.08 s at 144.
        CHECK(level.within(2. / 30 + 2 / rate, [&] { return level.velocity().x >= 200; }));
        level.play(1);
        CHECK(level.velocity().x == 800);
        level.release();
        CHECK(comesToStand(level));
        CHECK(wentThrough(level, {"stand", "walk", "run", "skid", "stand"}));
        CHECK(level.position().y == doctest::Approx(start.y));
    }
}

TEST_CASE("a full jump is as high at any frame rate, and fifty in a row each end standing") {
    for (const double rate : {20, 60, 144}) {
        CAPTURE(rate);
        AvatarLevel level(AvatarLevel::MOUSE, rate);
        level.enter();
        const double floor = level.position().y;
        for (int jump = 0; jump < (rate == 20 ? 50 : 2); ++jump) {
            // Sideways the aim goes 0, 110, -220, 0, -110, 220 and then repeats. Six jumps add up
            // to nothing, so the avatar does not wander off in a long series.
            level.press(level.position() + Point{jump % 3 * (jump % 2 ? 110. : -110.), -300});
            // Waits for the take-off first; otherwise the loop below would find the avatar still
            // standing and end at once.
            REQUIRE(level.within(1, [&] { return level.velocity().y < 0; }));
            level.release();
            double top = floor;
            REQUIRE(level.within(4, [&] {
                // y grows downwards, so the highest point is the smallest y.
                top = std::min(top, level.position().y);
                return level.state() == "stand";
            }));
            CHECK(std::abs(floor - top - 238) < 30); // One motion step at the take-off speed.
            CHECK(level.shell->player->get<Spatial>()->rotation == 0);
        }
    }
}

TEST_CASE("on a touch screen a tap jumps to the spot and a hold walks") {
    AvatarLevel level(AvatarLevel::TOUCH);
    level.enter(hitClip("platform1", 720, 480, 160, 40));
    level.tap({720, 440});
    CHECK(level.within(0.2, [&] { return level.state() == "jump"; }));
    CHECK(comesToStand(level));
    // A standing avatar's position is 36 above the surface, here 480 - 36 = 444, with about 1% of
    // tolerance.
    CHECK(level.position().y == doctest::Approx(480 - 36).epsilon(0.01));
    CHECK(std::abs(level.position().x - 720) < 60);

    level.visited.clear();
    level.press(level.position() + Point{-60, 0});
    level.play(0.1);
    // A finger that has been down for 0.1 s may still turn out to be a tap, so nothing moves yet.
    // The walk has to begin within the next 0.15 s.
    CHECK(level.velocity().x == 0);
    CHECK(level.within(0.05 + 3. / 30, [&] { return level.velocity().x < 0; }));
    level.play(0.2);
    level.release();
    CHECK(comesToStand(level));
    CHECK(wentThrough(level, {"walk", "stand"}));
}

TEST_CASE("a tap that begins and ends between two frames jumps too, whoever else is there") {
    for (const auto device : {AvatarLevel::MOUSE, AvatarLevel::TOUCH})
        for (const double rate : {20, 60, 144}) {
            CAPTURE(device);
            CAPTURE(rate);
            AvatarLevel level(device, rate);
            level.file("npcs.xml",
                       "<npcs><npc id='rita'><position><x>1700</x><y>600</y></position><skin/></npc></npcs>");
            level.enter();
            // No frame passes between press and release, so the level never sees the button down
            // during a step and must still notice the tap.
            level.press({720, 440});
            level.release();
            CHECK(level.within(0.2, [&] { return level.state() == "jump"; }));
            CHECK(comesToStand(level));
            // Only on a touch screen is the landing place checked against the tapped spot.
            if (device == AvatarLevel::TOUCH) CHECK(std::abs(level.position().x - 720) < 80);
        }
}

TEST_CASE("a tap during a pause is not carried out afterwards") {
    for (const auto device : {AvatarLevel::MOUSE, AvatarLevel::TOUCH}) {
        AvatarLevel level(device);
        level.enter();
        // After this the list fills again while the avatar merely stands. A second of play gives a
        // single "stand", as repeats are not added, so any movement would show up as a further
        // entry.
        level.visited.clear();
        level.scene()->pause();
        level.tap({720, 440});
        level.play(0.1);
        level.scene()->unpause();
        level.play(1);
        CHECK(level.visited == Visited{"stand"});
    }
}

TEST_CASE("a tap while the avatar lands is carried out as soon as it stands") {
    AvatarLevel level(AvatarLevel::TOUCH);
    level.enter();
    level.tap({350, 590});
    // The second tap has to fall into the landing, when the avatar cannot jump yet; it must be
    // remembered and not dropped.
    REQUIRE(level.within(3, [&] { return level.state() == "land"; }));
    const double landed = level.position().x;
    level.tap({700, 590});
    CHECK(level.within(0.3, [&] { return level.state() == "jump"; }));
    CHECK(comesToStand(level));
    CHECK(level.position().x > landed + 100);
}

TEST_CASE("a tap is forgotten when a popup comes before the jump, wherever the finger points afterwards") {
    // After 0.04 s the press is still undecided when the popup comes. After 0.1 s the finger is
    // lifted and the jump state has begun, but the avatar has not left the ground.
    for (const double before : {0.04, 0.1}) { // The finger lifts during the popup, or before it.
        CAPTURE(before);
        AvatarLevel level(AvatarLevel::TOUCH);
        level.enter();
        const Point start = level.position();
        level.press({600, 590});
        level.play(before);
        if (before > 0.05) {
            level.release();
            REQUIRE(level.within(0.1, [&] { return level.state() == "jump"; }));
        }
        const Ref<Input> input = SceneUtil::getInput(level.scene());
        // Imitates a popup: the scene pauses and the input's locks are suspended, then both are
        // undone. In between the finger lifts and points elsewhere, and neither may start a jump
        // once the scene goes on.
        level.scene()->pause();
        input->suspendScopedLocks();
        level.release();
        level.play(0.5);
        level.pointer.move(level.shell->sceneToStage({900, 300}));
        level.scene()->unpause();
        input->resumeScopedLocks();
        level.play(1.5);
        CHECK(level.state() == "stand");
        // Even the jump state that had already begun must not carry the avatar away.
        CHECK((level.position() - start).length() < 5);
    }
}

TEST_CASE("a tap on something high leads the avatar there, and not into the air") {
    AvatarLevel level(AvatarLevel::TOUCH);
    level.enter();
    level.visited.clear();
    level.press(level.position() + Point{150, -200});
    level.play(0.1);
    // The order to walk arrives while the finger is still down, as when the tapped thing calls the
    // avatar over. The release that follows must not turn into a jump, which would break off the
    // walk.
    const Ref<Destination> walk = CharUtils::moveToTarget(level.shell->player, level.position() + Point{150, 0});
    level.release();
    REQUIRE(level.within(3, [&] { return !walk->active(); }));
    CHECK(comesToStand(level));
    CHECK_FALSE(wentThrough(level, {"jump"}));
}

TEST_CASE("a tap catches hold of a ladder only to climb up it") {
    AvatarLevel level(AvatarLevel::TOUCH);
    level.enter(hitClip("climb1", 570, 200, 60, 500));
    const Point start = level.position();
    level.visited.clear();
    // The jump crosses the ladder on its way to a spot beyond it, and the avatar must not take
    // hold in passing.
    level.tap(start + Point{300, -200}); // On the wall behind it.
    CHECK(level.within(3, [&] { return level.state() == "jump"; }));
    CHECK(comesToStand(level));
    CHECK_FALSE(wentThrough(level, {"climb"}));

    level.player().standAt(start);
    level.play(0.5);
    // This time the tap is on the ladder and above the avatar, from the same starting place.
    level.tap({600, start.y - 250});
    CHECK(level.within(3, [&] { return level.state() == "climb"; }));
}

TEST_CASE("a finger held on what takes no taps leads the avatar as if it were not there") {
    AvatarLevel level(AvatarLevel::TOUCH);
    level.file("npcs.xml", "<npcs><npc id='rita'><position><x>800</x><y>600</y></position><skin/></npc></npcs>");
    level.enter(hitClip("sign", 250, 550, 60, 60));
    const Thing sign = clip(level.scene(), level.scene()->hitContainer(), "sign");
    for (const Thing& thing : {sign, Thing(level.character("rita"))}) {
        // Made tappable first and then switched off, so the first round tests a thing that has
        // stopped taking taps, not one that never took any.
        setTappable(thing);
        for (const bool tappable : {false, true}) {
            CAPTURE(thing.name());
            CAPTURE(tappable);
            setTappable(thing, tappable);
            const double start = level.position().x;
            level.press(thing->get<Spatial>()->position());
            level.play(0.3);
            // The avatar must stay within 5 of its start exactly when the thing takes taps; the
            // comparison covers both rounds.
            CHECK((std::abs(level.position().x - start) < 5) == tappable);
            // The hold ends by cancelling the pointer instead of lifting it, and the avatar must
            // come to rest after that as well.
            level.pointer.cancel();
            CHECK(comesToStand(level));
        }
    }
}

TEST_CASE("after an order to go down that another one replaced, the avatar stands on ledges again") {
    AvatarLevel level;
    level.enter(hitClip("platform1", 700, 480, 200, 40));
    // Drops the avatar from above the ledge and returns the height at which it is after a second.
    // If it fell through, the result would be larger than when the ledge caught it.
    const auto dropOnLedge = [&] {
        level.player().put({700, 430});
        level.play(1);
        return level.position().y;
    };
    const double onLedge = dropOnLedge();
    REQUIRE(onLedge < 480);
    level.player().put({500, 560});
    level.play(0.5);
    level.player().walkTo({500, 760}, {.dropThrough = true}); // There is no way down from the ground.
    level.play(0.5);
    // Replaces the order that cannot be fulfilled. If its permission to drop through outlived it,
    // the last drop would miss the ledge.
    CHECK(level.ends(level.player().walkTo({600, 560})));
    CHECK(dropOnLedge() == doctest::Approx(onLedge));
}

TEST_CASE("such a tap also jumps out of the water") {
    AvatarLevel level(AvatarLevel::TOUCH);
    level.file("hits.xml", "<hits><hit id='pool'><c type='water'><density>1</density></c></hit></hits>");
    level.enter("<g id='pool' transform='translate(650 400)'><rect width='900' height='200'/></g>");
    // Lets the avatar fall into the pool, whose surface is at y = 400, and gives it time to
    // settle.
    level.player().standAt({900, 380});
    level.play(4);
    REQUIRE(level.state() == "swim");
    level.press(level.position() + Point{40, -200});
    level.release();
    CHECK(level.within(0.2, [&] { return level.state() == "jump"; }));
}

TEST_CASE("a swimmer who is held against a wall lies still") {
    for (const auto device : {AvatarLevel::MOUSE, AvatarLevel::TOUCH}) {
        CAPTURE(device);
        AvatarLevel level(device);
        level.file("hits.xml", "<hits><hit id='pool'><c type='water'><density>1</density></c></hit></hits>");
        level.enter("<g id='pool' transform='translate(650 400)'><rect width='900' height='200'/></g>" +
                    hitClip("wall1", 1000, 400, 40, 400));
        level.player().standAt({900, 380});
        level.play(4);
        REQUIRE(level.state() == "swim");
        level.press(level.position() + Point{300, 0});
        level.play(2);
        // Measures how far the avatar sways over 60 steps after two seconds of pushing. Trembling
        // against the wall would show as a spread of 1 or more, and the last check makes sure that
        // it did reach the wall.
        double least = level.position().x, most = least;
        for (int step = 0; step < 60; ++step) {
            level.step();
            least = std::min(least, level.position().x), most = std::max(most, level.position().x);
        }
        CHECK(most - least < 1);
        CHECK(std::abs(most - 1000) < 80);
    }
}

TEST_CASE("a state that is left and entered again within one step keeps its animation, and still ends") {
    AvatarLevel level;
    level.enter();
    Entity& avatar = *level.shell->player;
    FSMControl& machine = *avatar.get<FSMControl>();
    const RigAnimation& animation = *avatar.get<RigAnimation>();
    // Runs the machine once by hand, on top of the level's own steps, so that the new state can
    // give way to the next one within this very call.
    const auto passThrough = [&](std::string_view state) {
        machine.setState(state);
        machine.run(avatar, 1. / 30);
    };

    passThrough("walk");
    level.play(0.2);
    // The avatar was standing and nobody steers it, so the walk ends at once and standing is
    // entered again. Its animation must survive the detour.
    CHECK(animation.currentId() == Anim::Stand);

    passThrough("fall");
    REQUIRE(level.within(1, [&] { return animation.currentId() == Anim::Land; }));
    // Sends the avatar through a fall in the middle of landing. Landing starts over with its
    // animation already in place and must still find its end.
    passThrough("fall");
    CHECK(comesToStand(level));
}

TEST_CASE("an avatar that is told to wave in mid-jump lands, waves in its place and stands") {
    for (const auto device : {AvatarLevel::MOUSE, AvatarLevel::TOUCH}) {
        CAPTURE(device);
        AvatarLevel level(device);
        level.enter();
        level.tap({800, 350});
        // Gives the order well above the ground and in sideways motion, so that a wave begun too
        // early or a leftover speed would be noticed.
        REQUIRE(level.within(1, [&] { return level.position().y < 500 && level.velocity().x > 0; }));
        const Done waved = level.player().animate(Anim::Wave);
        REQUIRE(level.within(2, [&] { return level.position().y > 563; }));
        level.play(0.2);
        const double landed = level.position().x;
        level.visited.clear();
        CHECK(level.ends(waved));
        level.play(2);
        // Compared exactly: after landing the avatar may not drift at all, neither during the wave
        // nor in the two seconds after it.
        CHECK(level.position().x == landed);
        CHECK(level.visited == Visited{"stand"});
        CHECK(level.shell->player->get<RigAnimation>()->currentId() == Anim::Stand);
    }
}

TEST_CASE("an avatar that is told to wave on a ladder or in the water stays where it is") {
    AvatarLevel level;
    level.file("hits.xml", "<hits><hit id='pool'><c type='water'><density>1</density></c></hit></hits>");
    // The ladder works without an entry in hits.xml, while the pool needs one under the same id as
    // its art.
    level.enter(hitClip("climb1", 500, 300, 60, 440) +
                "<g id='pool' transform='translate(650 400)'><rect width='900' height='200'/></g>");
    const auto wavesInPlace = [&](const char* state, Point pointer) {
        level.press(level.position() + pointer);
        REQUIRE(level.within(4, [&] { return level.state() == state; }));
        level.play(0.4);
        level.release();
        const Done waved = level.player().animate(Anim::Wave);
        const Point start = level.position();
        // The wave has to be played to its end before the position is read, so the order of the
        // two operands matters.
        return level.ends(waved) && (level.position() - start).length() < 20;
    };
    CHECK(wavesInPlace("climb", {0, -250}));
    level.player().standAt({900, 380});
    level.play(4);
    CHECK(wavesInPlace("swim", {200, 0}));
}

TEST_CASE("after its celebration the avatar stands at ease again") {
    AvatarLevel level;
    level.enter();
    const RigAnimation& animation = *level.shell->player->get<RigAnimation>();
    CharUtils::setAnim(level.shell->player, Anim::Celebrate);
    // Each wait goes on where the one before it ended, so the three animations must come in this
    // order.
    for (const Anim next : {Anim::Celebrate, Anim::Land, Anim::Stand})
        CHECK(level.within(3, [&] { return animation.currentId() == next; }));
}

TEST_CASE("the avatar ducks, rolls, pushes, climbs, swims, dives and is hurt, and stands again after each") {
    // The pointer is held at the given offset until the last of the states is reached. After the
    // release the avatar must return to rest, which is another state for those who climb or swim;
    // an empty rest skips that check.
    struct Case {
        const char* name;
        std::string art, hits;
        Point pointer; // From the avatar.
        Visited states;
        std::string rest = "stand";
    };
    const std::string pool = "<g id='pool' transform='translate(650 400)'><rect width='900' height='200'/></g>";
    // The two pool cases share art and pointer; the density alone decides between swimming at 1
    // and diving at 0.65.
    const Case cases[] = {
        {"duck", "", "", {0, 92}, {"duck"}},
        {"roll", "", "", {70, 92}, {"duck"}},
        {"push", hitClip("wall1", 600, 500, 40, 200), "", {300, 0}, {"walk", "push"}},
        {"climb", hitClip("climb1", 500, 300, 60, 440), "", {0, -250}, {"jump", "climb"}, "climb"},
        {"hurt",
         hitClip("spikes", 640, 580, 40, 40),
         "<hit id='spikes'><c type='hazard'><knockBackVelocity><x>300</x><y>400</y></knockBackVelocity></c></hit>",
         {150, 0},
         {"hurt", "land"}},
        {"swim", pool, "<hit id='pool'><c type='water'><density>1</density></c></hit>", {330, -200}, {"swim"}, "swim"},
        {"dive", pool, "<hit id='pool'><c type='water'><density>0.65</density></c></hit>", {330, -200}, {"dive"}, ""},
    };
    for (const auto device : {AvatarLevel::MOUSE, AvatarLevel::TOUCH})
        for (const Case& one : cases) {
            CAPTURE(device);
            CAPTURE(std::string(one.name));
            AvatarLevel level(device, 30);
            level.file("hits.xml", "<hits>" + one.hits + "</hits>");
            level.enter(one.art);
            level.press(level.position() + one.pointer);
            // The result is not checked here, because wentThrough below reports a missing state
            // together with those that were visited.
            level.within(3, [&] { return level.state() == one.states.back(); });
            level.play(0.3);
            level.release();
            CHECK(wentThrough(level, one.states));
            if (!one.rest.empty()) CHECK(level.within(6, [&] { return level.state() == one.rest; }));
            // Whatever the avatar went through must have given the controls back.
            CHECK(!level.shell->player->get<MotionControl>()->lockInput);
        }
}

TEST_CASE("a hazard strikes an avatar that waves only when it has finished, or it would float away") {
    AvatarLevel level;
    level.file("hits.xml", spikes);
    // The spikes start far from the avatar and are put under it only once it waves.
    level.enter(hitClip("spikes", 1500, 580, 40, 40));
    const double floor = level.position().y;
    const Done waved = level.player().animate(Anim::Wave);
    level.play(0.3);
    thing(level.scene(), "spikes").put({level.position().x, 580});
    // Ends on whichever comes first, being lifted off the ground or the end of the wave. If the
    // avatar rises too early, the wave is not over yet and the next check fails.
    CHECK(level.within(6, [&] { return level.position().y < floor - 1 || waved.isOver(); }));
    CHECK(waved.isOver());
    CHECK(level.within(1, [&] { return level.state() == "hurt"; }));
}

TEST_CASE("a story that begins while the avatar tumbles keeps the controls") {
    AvatarLevel level;
    level.file("hits.xml", spikes);
    level.enter(hitClip("spikes", 640, 580, 40, 40));
    level.press(level.position() + Point{150, 0});
    REQUIRE(level.within(3, [&] { return level.state() == "hurt"; }));
    level.release();
    const auto goesLeft = [&] {
        level.press(level.position() + Point{-200, 0});
        level.play(0.5);
        level.release();
        // No frame has passed since the release, so this is still the speed from holding.
        return level.velocity().x < 0;
    };
    // Taken while the avatar is still being hurt. The end of that state gives back its own hold on
    // the controls, and must leave this lock in force.
    ScopedLock held = level.scene()->lockAvatar();
    REQUIRE(comesToStand(level));
    CHECK(!goesLeft());
    held.release();
    CHECK(goesLeft());
}

TEST_CASE("a character that is told to walk gets a state machine, and one with a range strolls within it") {
    AvatarLevel level(AvatarLevel::TOUCH, 30);
    level.file("npcs.xml", "<npcs><npc id='rita'><position><x>1700</x><y>600</y></position><skin/></npc>"
                           "<npc id='zak'><position><x>700</x><y>600</y></position><skin/>"
                           "<range><x>100</x><y>0</y></range></npc></npcs>");
    level.enter();
    CHECK(level.ends(level.character("rita").walkTo({300, 600})));
    CHECK(std::abs(level.character("rita").x() - 300) < 30);

    double left = 700, right = 700;
    // The condition never holds, so the level plays the full 40 seconds while the extremes are
    // collected. The range allows 700 - 100 to 700 + 100, and the checks add 20 on each side.
    level.within(40, [&] {
        left = std::min(left, level.character("zak").x());
        right = std::max(right, level.character("zak").x());
        return false;
    });
    CHECK(right - left > 20);
    CHECK(left > 580);
    CHECK(right < 820);
}
