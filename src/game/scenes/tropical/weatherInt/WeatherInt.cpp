/*
 * Runs the way through the hideout: three blocks with passwords, lasers and pistons that throw the
 * player back, clouds that carry him, and the lift to the top. Traps and clouds are endless
 * stories started in loaded, each with its own rhythm. Lifted blocks and the chief's release are
 * stored, and loaded restores them. The lift opens with the chief's release, either at once on a
 * later visit or through freeChief when it happens.
 */
#include "game/scenes/tropical/weatherInt/WeatherInt.h"

#include "engine/components/Motion.h"
#include "game/components/motion/FollowClipInTimeline.h"
#include "game/scene/afterwards.h"
#include "game/scene/mechanics.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/tropical/shared/popups/Secure.h"
#include "game/systems/motion/FollowClipInTimelineSystem.h"
#include "game/util/CharUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/display/Clip.h"

#include <fmt/core.h>

namespace game::tropical {

namespace {
constexpr const char* guards[] = {"lucy", "dave", "kat"}; // Each knows the password of the block that he stands at.
constexpr int lasers = 4, pistons = 3;
// Same order as guards: one number picks the block, its guard, its event and the game in Secure.
constexpr const char* lifted[] = {TropicalNames::BLOCK0_LIFTED, TropicalNames::BLOCK1_LIFTED,
                                  TropicalNames::BLOCK2_LIFTED};
std::string numbered(const char* name, int number) { return name + std::to_string(number); }
} // namespace

void WeatherInt::loaded() {
    TropicalScene::loaded();
    clip("rain").show(!stored(STOPPED_BOB_A_JOB));
    setupFoodCard("juice_piece", JUICE1_CARD);
    for (int number = 0; number < std::ssize(guards); ++number) setUpBlock(number);
    flickerLasers();
    for (int number = 0; number < pistons; ++number) push(number);
    for (const Thing& cloud : clips("el", 1, 3)) carry(cloud);

    clip("exitLift").solid();
    constexpr double shaft[] = {4100, 4350};
    // Example: Weather sends a loser to x 4230, which lies in the shaft, so he is set down at
    // 4238.
    if (player().x() > shaft[0] && player().x() < shaft[1]) player().put({4238, 750}); // He has come down by the lift.
    const Character chief = character("chief");
    if (stored(STOPPED_BOB_A_JOB))
        for (const char* person : {"lucy", "dave", "kat", "chief"}) remove(character(person));
    else if (!stored(CHIEF_OUT)) chief.toBack(); // Behind his bars.
    clip("prison").show(!stored(CHIEF_OUT));
    if (stored(CHIEF_OUT)) openLift();
    on(CHIEF_OUT, &WeatherInt::freeChief);
    on(ALERT, &WeatherInt::raiseAlarm);
}

void WeatherInt::raiseAlarm() {
    // Loading the same scene again sends him back to its start, unless he is disguised by the time
    // the alarm goes off.
    if (!stored(DISGUSED)) goTo<WeatherInt>(); // He may have put the coat on meanwhile.
}

// --- the blocks

void WeatherInt::setUpBlock(int number) {
    const Thing block = clip(numbered("block", number)), panel = clip(numbered("secure", number));
    // A closed block keeps its wall and gets a panel that can be used. A lifted one is shown open,
    // without wall and panel.
    if (!stored(lifted[number])) return panel.onReached(this, &WeatherInt::unlock, number);
    block.stop("opened");
    remove(thing(numbered("blockWall", number)));
    remove(panel);
}

Story WeatherInt::unlock(int number) {
    constexpr Point thrownBack{-500, -600};
    const Thing panel = clip(numbered("secure", number));
    const Character guard = character(guards[number]);
    // The clue is the line that the guard has come to. With "asked_lucy" stored, block 0 shows her
    // "password" line and plays lucy_password.mp3; before that, it is her "ask" line.
    const std::string line = stored("asked_" + guard.name()) ? "password" : "ask";
    const auto lock = open<Secure>(
        number, Clue{guard.lineText(line), fmt::format("tropical/weatherInt/{}_{}.mp3", guard.name(), line)});
    await(lock->removed);

    const auto locked = lockControls();
    // Also true if the popup's art is missing, so that the player is not stuck at the block.
    if (lock->wasCorrect) {
        store(lifted[number]);
        remove(thing(numbered("blockWall", number)));
        remove(panel);
        sound("effects/metal_door.mp3");
        await(clip(numbered("block", number)).play("open"));
        co_return;
    }
    // Left and up, away from the panel. This also happens to whoever closes the popup without an
    // answer, but the guard scolds only for a wrong word.
    player()->get<Motion>()->velocity = thrownBack;
    CharUtils::setState(player(), "hurt");
    await(showSoundImage("pow.swf", {panel.x(), panel.y() - 50}));
    if (lock->wasAnswered) guard.say("wrong");
}

// --- the traps

Story WeatherInt::flickerLasers() {
    std::vector<Thing> beams;
    for (int number = 0; number < lasers; ++number) {
        beams.push_back(thing(numbered("laserHit", number)));
        beams.back().onTouched(this, &WeatherInt::showBump);
    }
    while (true) {
        // The beams hurt from "on" until the clip reaches "off", then let him pass for 1.5
        // seconds. The solid state changes with the picture, so that no unseen beam hits him.
        for (const Thing& beam : beams) beam.solid();
        clip("lasers").play("on");
        await(clip("lasers").reaches("off"));
        for (const Thing& beam : beams) beam.solid(false);
        await(wait(1.5));
    }
}

Story WeatherInt::push(int number) {
    const Thing piston = clip(numbered("pn", number)), ball = thing(numbered("ballHit", number));
    if (!piston || !ball) co_return;
    // The ball is drawn inside the piston's timeline. Its hit area follows that clip frame by
    // frame, else it would stay where the scene put it.
    ball->add<FollowClipInTimeline>(piston.art()->child<Clip>("ballOfDoom"), Point{}, piston->get<Spatial>().get());
    addSystem<FollowClipInTimelineSystem>();
    ball.onTouched(this, &WeatherInt::showBump);
    // The pistons start after 1, 2 and 3 seconds, so that they do not all strike at once.
    await(wait(number + 1));
    while (true) {
        await(piston.play("push"));
        await(wait(2));
    }
}

// --- the ways up

// A cloud carries whoever gets on at its lower end to its upper one, and comes back.
Story WeatherInt::carry(Thing cloud) {
    constexpr double rise = 500, acceleration = 150, topSpeed = 130;
    // Read once, while the cloud is at rest; each ride is measured from here.
    const double bottom = cloud.y();
    cloud.solid();
    jumpOnTap(cloud);
    const Ref<Motion> motion = cloud->getOrAdd<Motion>();
    // Reached after 130 / 150, about 0.9 seconds, and some 56 of the 500 to climb; the rest goes
    // at an even speed.
    motion->maxVelocity.y = topSpeed;
    while (true) {
        // Whoever is still on it when it is back down rides again without a new jump.
        if (!standsOn(player(), cloud)) await(cloud.touched());
        motion->acceleration.y = -acceleration;
        await(cloud.passes({.above = bottom - rise}));
        motion->zeroMotion();
        motion->acceleration.y = acceleration;
        await(cloud.passes({.below = bottom}));
        motion->zeroMotion();
        // It stops a little past the mark, by as much as it moves in a frame. Without this, each
        // ride would leave it lower.
        cloud.put({notGiven, bottom});
    }
}

void WeatherInt::openLift() {
    liftIsOpen_ = true;
    const Thing button = clip("liftUpClick");
    button.onReached(this, &WeatherInt::rideUp);
    setReach(button, {20, 50});
    ToolTipCreator::addToEntity(button, ToolTipType::EXIT_UP, {.label = "UP"});
}

Story WeatherInt::freeChief() {
    // If the lift is open, all of this has been done, and a second CHIEF_OUT must not fade the
    // scene again.
    if (liftIsOpen_ || stored(STOPPED_BOB_A_JOB)) co_return;
    openLift();
    const auto locked = lockControls();
    const Character chief = character("chief");
    await(silence(*this, chief));
    await(fadeOut(2));
    // The bars vanish and the chief steps forward while the screen is dark, so nobody sees the
    // change.
    clip("prison").hide();
    chief.toFront();
    await(fadeIn(2));
    chief.sayCurrent(); // He tells what to do up there.
}

// The lift carries the player into the door at its top.
Story WeatherInt::rideUp() {
    constexpr double height = 450, speed = 200;
    const auto locked = lockControls();
    const Thing lift = clip("exitLift");
    const double bottom = lift.y();
    player().put({lift.x(), notGiven});
    player().animate(Anim::Stand);
    sound("effects/elevator.mp3");
    // 450 at a speed of 200 takes 2.25 seconds each way.
    await(lift.move(height / speed, {.y = bottom - height}));
    // Reached if he is still in this scene at the top; the lift then brings him back down, and the
    // controls are freed.
    await(lift.move(height / speed, {.y = bottom})); // The door has not opened.
}

} // namespace game::tropical
