/*
 * Runs two separate tasks before the ruins. At the cave, `pushRock` brings Grandpa and the player
 * into place, `pushTogether` follows the player's steps frame by frame, and `enterCave` stores the
 * success and opens the door. At the bus stop, `jumpStartBus` answers the "lightning" event and
 * ends in another scene. `ENTERED_CAVE` and `FIXED_BUS` decide on loading whether each task is
 * still to be done.
 */
#include "game/scenes/tropical/myBodyExt/MyBodyExt.h"

#include "engine/components/Motion.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/scene/Lightning.h"
#include "game/scene/afterwards.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/tropical/prisonExt/PrisonExt.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"

namespace game::tropical {

namespace {
constexpr double walkSpeed = 200, pushSpeed = 25;
const std::vector<std::string> explorerIds{"grandad", "lindy", "joe"};
} // namespace

void MyBodyExt::loaded() {
    TropicalScene::loaded();
    setupFoodCard("item217", CHICKEN_CARD);
    setUpCave();
    setUpBus();
    if (stored(FELL_OUT_OF_RUINS)) {
        // Forgotten at once, so that the line comes once for each fall.
        forget(FELL_OUT_OF_RUINS);
        player().say("try again");
    }
}

// --- the cave

void MyBodyExt::setUpCave() {
    if (stored(ENTERED_CAVE)) {
        // The cave's x is also where `pushTogether` stops, so the rock lies where it was pushed
        // to.
        clip("rock").put({door("door3").x(), notGiven});
        for (const std::string& explorer : explorerIds) remove(character(explorer));
    } else {
        door("door3").block();
        on("push_rock", &MyBodyExt::pushRock);
        if (comesBack(*this)) approach(character("grandad")); // The rock waits for him.
    }
}

// The lock ends with the inner block, because the push needs the player's own steps.
Story MyBodyExt::pushRock() {
    const Character grandad = character("grandad");
    {
        const auto locked = lockControls(); // Whoever sets off at once would run past the rock.
        const Done besideGrandad = player().walkTo({1700, notGiven}, {.face = Facing::Right});
        await(all(grandad.walkTo({1800, 1200}, {.speed = walkSpeed}), besideGrandad));
    }
    grandad.turnsToSpeaker(false);
    grandad.face(Facing::Right);
    await(pushTogether());
    grandad.turnsToSpeaker(true);
    await(enterCave());
}

// The rock rolls as fast as the player walks into it, and stops when he does.
Story MyBodyExt::pushTogether() {
    // Measured from the rock's x. With the rock at 1900, a player at 1930 is at it; at 1890 or
    // 1960 he is not.
    constexpr double reach = 60;
    const Character grandad = character("grandad");
    const Thing rock = clip("rock"), cave = door("door3");
    Motion& rolling = *rock->getOrAdd<Motion>();
    const Ref<Motion> steps = player()->get<Motion>();
    const auto control = player()->get<CharacterMotionControl>();
    // Kept because the loop changes the player's top speed, which must be given back at the end.
    const double runSpeed = control->maxVelocityX;

    grandad.animate(Anim::Push);
    // Until `stateDrivenOn`, his animation is run by hand: the loop plays it during a push and
    // stops it otherwise.
    CharUtils::takeOverFromStateMachine(grandad);
    EntityUtils::followTarget(grandad, rock, {.offset = Point{-20, 60}});
    while (rock.x() < cave.x()) {
        await(Done::nextFrame());
        const double depth = player().x() - rock.x();
        const bool atRock = depth > 0 && depth < reach, pushes = atRock && steps->velocity.x > 0;
        // Standing still counts as well, so the limit holds before the first step. Walking left
        // lifts it, and the player can turn back at full speed.
        control->maxVelocityX = atRock && steps->velocity.x >= 0 ? pushSpeed : runSpeed;
        // Steps of 40 move the rock at 25, steps of 10 at 10. Without a push it gets 0 and stands
        // still.
        rolling.velocity.x = pushes ? std::min(steps->velocity.x, pushSpeed) : 0;
        if (!pushes) {
            grandad.stop();
            continue;
        }
        grandad.play();
        // Only walking and running turn into pushing; other states, such as a jump, are left
        // alone.
        if (const std::string state = CharUtils::getStateType(player()); state == "walk" || state == "run")
            CharUtils::setState(player(), "push");
    }
    // Without this the rock would keep the velocity of the last frame and roll past the cave.
    rolling.zeroMotion();
    control->maxVelocityX = runSpeed;
    EntityUtils::stopFollowTarget(grandad);
    CharUtils::stateDrivenOn(grandad);
}

Story MyBodyExt::enterCave() {
    // Stored before the talk, so the cave counts as open from here on, even if the scene ends
    // early.
    store(ENTERED_CAVE);
    const auto locked = lockControls();
    const Character grandad = character("grandad");
    grandad.say("thanks");
    await(grandad.lineEnds()); // Lindy asks the player to come in, too.
    // None of these walks is awaited, so the three set off together and the door opens for the
    // player meanwhile.
    for (const std::string& explorer : explorerIds) walkOff(character(explorer), door("door3"), {.speed = walkSpeed});
    door("door3").restore();
}

// --- the bus

void MyBodyExt::setUpBus() {
    if (stored(FIXED_BUS)) {
        remove(character("driver"));
        showRunningBus();
        return;
    }
    // The door to the bus is there only when the bus runs.
    remove(door("door2"));
    if (stored(EXPLORED_RUINES)) sound("effects/engine_churn_01.mp3");
    on("lightning", &MyBodyExt::jumpStartBus);
}

void MyBodyExt::showRunningBus() {
    clip("busStop").stop("ready");
    remove(clip("busV"));
}

Story MyBodyExt::jumpStartBus() {
    const auto locked = lockControls();
    await(player().walkTo({1400, 1150}, {.face = Facing::Left}));
    await(silence(*this, character("driver")));
    sound("effects/lightning_strike_01.mp3");
    player().animate(Anim::Throw);
    // Both bolts flash at the same time, during the two seconds of waiting below.
    strike(*this, {1544, 730}, {1400, 1058}, {.width = 2, .strikes = 30});
    strike(*this, {1362, 1075}, {1300, 990}, {.width = 1.2, .strikes = 30});
    await(wait(2));
    sound("effects/bus_01.mp3");
    showRunningBus();
    await(character("driver").say("thanks")); // Stores that the bus is fixed.
    await(wait(2));
    goTo<PrisonExt>();
}

} // namespace game::tropical
