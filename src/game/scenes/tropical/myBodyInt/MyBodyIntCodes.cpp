/*
 * Lets the player answer Grandpa's calls by tapping stones, with stones and calls taken from one
 * table. setUpCodes restores what stored challenges have opened and starts a waiting story for
 * each unsolved one of the two upper floors. A "code*" event runs playCode, which works through
 * the calls and ends either in openWay, with the challenge stored, or in dropBoulders, with
 * nothing stored. What openWay leaves behind has to match what setUpCodes restores, or the way
 * would differ after coming back.
 */
#include "engine/group/OwningGroup.h"
#include "game/components/hit/HitTest.h"
#include "game/components/hit/colliders.h"
#include "game/components/motion/WaveMotion.h"
#include "game/scene/asking.h"
#include "game/scene/mechanics.h"
#include "game/scene/sceneEffects.h"
#include "game/scene/tapping.h"
#include "game/scenes/tropical/myBodyInt/BoulderEmitter.h"
#include "game/scenes/tropical/myBodyInt/MyBodyInt.h"
#include "game/scenes/tropical/myBodyInt/explorers.h"
#include "game/systems/motion/WaveMotionSystem.h"
#include "game/util/CharUtils.h"
#include "game/util/EmitterCreator.h"

#include <numbers>

namespace game::tropical {

namespace {
// An index into actions is also an index into the stones that stonesOf returns, so a tapped stone
// finds its action by position. The clips are numbered from 1: in challenge 2, a tap on btn2 has
// index 1 and means "stamp".
struct Code {
    const char* stones;                      // The clip that holds them.
    std::vector<std::string> actions, calls; // What is on them, and what Grandpa calls.
};
constexpr double totemTop = 260;

// Each call must occur among the actions of its own entry, since playCode stays on one call until
// a stone with that action is tapped. Not every stone has to be called: in challenge 4, "clap" and
// "stamp" never are.
const std::map<std::string, Code> codes{
    {"2", {"btns0", {"clap", "stamp", "jump"}, {"jump", "stamp", "clap", "clap"}}},
    {"3", {"btns1", {"jump", "wave", "clap", "stamp", "dance"}, {"jump", "clap", "dance", "wave", "dance"}}},
    {"4",
     {"btns2",
      {"jump", "wave", "swim", "clap", "stamp", "dance", "shake"},
      {"jump", "shake", "dance", "wave", "dance", "swim", "jump"}}}};

std::vector<Thing> stonesOf(MyBodyInt& scene, const Code& code) {
    return scene.clips(std::string(code.stones) + ".btn", 1, static_cast<int>(code.actions.size()));
}

Story sinkBriefly(Scene&, Thing stone) {
    await(stone.move(0.1, {.scale = 0.8}));
    await(stone.move(0.3, {.scale = 1, .ease = Ease::BackOut}));
}
} // namespace

void MyBodyInt::setUpCodes() {
    for (const auto& [challenge, code] : codes) {
        setTappableInside(clip(code.stones));
        if (!stored(passedChallenge(std::stoi(challenge))))
            for (const Thing& stone : stonesOf(*this, code)) keepInSight(stone);
    }
    // The part that matches the star becomes the argument, so "code3" plays challenge 3. A number
    // that isn't in the table would make codes.at throw.
    on("code*", &MyBodyInt::playCode);

    const Thing totem = clip("challenge2Climb");
    totem.show();
    if (stored(passedChallenge(2))) totem.put({notGiven, totemTop});
    totem.setPresent(stored(passedChallenge(2)));

    for (const Thing& star : clips("starPlatform", 1, 3)) {
        giveUnderFeet(star);
        jumpOnTap(star);
        star.show();
        star.setPresent(stored(passedChallenge(3)));
    }
    thing("challenge4Platform").setPresent(stored(passedChallenge(4)));
    if (!stored(passedChallenge(3))) callGrandad("plat3", {3600, 360});
    if (!stored(passedChallenge(4))) callGrandad("plat4", besideLastStones);
}

// Grandpa jumps down to the floor that the player has reached.
Story MyBodyInt::callGrandad(std::string floor, Point place) {
    constexpr double height = 420;
    await(thing(floor).touched());
    const auto locked = lockControls();
    const Character grandad = character("grandad");
    const auto view = lockCamera(grandad);
    // Starts him above the floor, so that he drops in: for {3600, 360} he begins at y = -60, and
    // the wait below ends once he has passed y = 330.
    grandad.put({place.x, place.y - height});
    grandad.walkTo(place, {.face = Facing::Left});
    player().walkTo({place.x - 100, place.y}, {.face = Facing::Right}); // All stones are in view from there.
    await(grandad.passes({.below = place.y - 30}));
    await(grandad.sayCurrent()); // The line starts the calls.
}

Story MyBodyInt::playCode(std::string challenge) {
    constexpr int fatalMistake = 3;
    const Code& code = codes.at(challenge);
    const std::vector<Thing> stones = stonesOf(*this, code);
    const Character grandad = character("grandad");
    setTappable(grandad);
    int mistakes = 0;
    // Only a right tap moves step on; after a wrong one the same call is asked again. Mistakes add
    // up over the whole challenge: the first two get a line, the third brings the boulders.
    for (size_t step = 0; step < code.calls.size();) {
        const std::string& call = code.calls[step];
        grandad.setCurrent(call);
        const Race tap = anyTapped(stones);
        await(askUntil(tap, grandad, call));
        const auto index = static_cast<size_t>(tap.winner());
        sinkBriefly(*this, stones[index]);
        if (code.actions[index] == call) {
            sound("effects/ping01.mp3");
            ++step;
        } else if (++mistakes < fatalMistake) {
            await(sayInView(grandad, "wrong"));
        } else {
            dropBoulders();
            co_return;
        }
    }
    for (const Thing& stone : stones) letBeCovered(stone);
    const int number = std::stoi(challenge);
    setTappable(grandad, number == 4); // His next line starts the next calls.
    // Stored before he speaks, so the challenge counts even if the player leaves during the
    // praise; setUpCodes then opens the way on the next visit.
    store(passedChallenge(number));
    await(sayInView(grandad, "well_done"));
    openWay(number);
}

// --- the ways on

void MyBodyInt::openWay(int challenge) {
    if (challenge == 2) raiseTotem();
    if (challenge == 3) {
        for (const Thing& star : clips("starPlatform", 1, 3)) star.setPresent(true);
        showWay(thing("starPlatform2"));
    }
    if (challenge == 4) {
        thing("challenge4Platform").setPresent(true);
        showWay(thing("challenge4Platform"));
    }
}

Story MyBodyInt::showWay(Thing next) {
    const auto locked = lockControls() + lockCamera(next);
    await(wait(1.5));
}

Story MyBodyInt::raiseTotem() {
    const auto locked = lockControls() + lockCamera(Point{3400, 750});
    const Thing totem = clip("challenge2Climb");
    totem.setPresent(true);
    // While it rises it stops nobody; it becomes solid again at totemTop, the height at which
    // setUpCodes puts it for a solved challenge.
    totem.solid(false);
    sound("effects/stone_door.mp3");
    await(totem.move(3, {.y = totemTop}));
    totem.solid();
}

// A star bobs in the air, and gives a little when somebody lands on it.
Story MyBodyInt::giveUnderFeet(Thing star) {
    star->add<SpatialAddition>();
    // A random start phase keeps the three stars from bobbing in step.
    star->add<WaveMotion>()->data = {{.property = "y",
                                      .magnitude = 7.5,
                                      .rate = 2,
                                      .useTime = true,
                                      .radians = 2 * std::numbers::pi * randomUnit()}};
    runFor<WaveMotionSystem>(star);
    while (true) {
        await(star.touched());
        star.play("up");
        await(star->get<HitTest>()->onExit);
        star.play("release");
    }
}

// --- three mistakes

Story MyBodyInt::dropBoulders() {
    const auto locked = lockControls();
    const Rectangle sky{player().x() - 500, player().y() - 1000, 1000, 500};
    emit(this, {0, 0},
         preset<BoulderEmitter>(EmitterCreator::externalImage(this, groupPrefix + "boulder.swf"), 3, sky));
    player().animate(Anim::Grief);
    await(wait(2));
    // Without the collider no floor holds him, and taking him over from the state machine keeps
    // that from replacing his animation and motion during the fall.
    player()->remove<PlatformCollider>();
    player().animate(Anim::Hurt);
    CharUtils::takeOverFromStateMachine(player());
    fall(player(), {500, -500}, 45);
    await(landing_);
}

} // namespace game::tropical
