/*
 * Runs a memory game on five buttons and, after a full win, the ending. For each weather that Bob
 * calls, playGame waits until landOnButton has put the pressed button into chosen_, sinks that
 * button and compares the two. One mistake per call is forgiven; a second sends the player back to
 * the hideout. After the last call, the levers and the freed chief decide between lose and
 * stopMachine. PLAYING_OUTRO is stored before the ending begins, so that load can skip this scene
 * for a player who left halfway.
 */
#include "game/scenes/tropical/weather/Weather.h"

#include "engine/ShellApi.h"
#include "engine/components/Motion.h"
#include "engine/util/ArrayUtils.h"
#include "game/components/hit/hits.h"
#include "game/group/CameraGroup.h"
#include "game/scene/Lightning.h"
#include "game/scene/asking.h"
#include "game/scene/mechanics.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/tropical/weatherInt/WeatherInt.h"
#include "game/scenes/tropical/zero/Zero.h"
#include "game/util/SceneUtil.h"

namespace game::tropical {

namespace {
// y grows downwards: a raised button stands 65 above the ground, a sunk one 5.
constexpr double groundY = 1740, buttonUpY = 1675, buttonDownY = 1735;
} // namespace

// A player who has left during the ending goes on with the celebration.
void Weather::load() {
    if (!stored(PLAYING_OUTRO)) return TropicalScene::load();
    // He may have left before unlockElevator took the key.
    take(RAINBOW_KEY);
    goTo<Zero>({.x = 1515, .y = 1490, .direction = "right"});
}

void Weather::loaded() {
    TropicalScene::loaded();
    setupFoodCard("juice2", JUICE2_CARD);
    clip("elevator").solid();
    const std::vector<Thing> levers = clips("switch", 1, 2);
    // Started before the check below, because the lift must also work once Bob is stopped.
    arrive();
    if (stored(STOPPED_BOB_A_JOB)) {
        remove(clip("lock"));
        remove(clip("beams"));
        return;
    }
    for (const int number : {1, 2}) {
        levers[number - 1].onReached(this, &Weather::flip, number);
        setPullable(levers[number - 1]);
    }
    ArrayUtils::shuffleArray(weathers_);
    // Added after the shuffle, so the storm is the fifth call in every game.
    weathers_.push_back("stormy");
    on("make_weather", &Weather::playGame);
}

// The lift brings up whoever comes from the hideout.
Story Weather::arrive() {
    // Whoever starts left of this has come by the lift and rides up with it. For others it is
    // simply put at ground level.
    constexpr double liftArea = 1900;
    const Thing lift = clip("lift");
    lift.solid();
    if (player().x() >= liftArea) {
        lift.put({notGiven, groundY});
        co_return;
    }
    const auto locked = lockControls();
    await(wait(0.6));
    // He may be below the ground by now, so he is set on the lift before it rises.
    if (player().y() > groundY) player().standAt(lift);
    await(lift.move(2, {.y = groundY}));
    cutTo(player());
}

void Weather::flip(int lever) {
    announce("switched_lever");
    clip("switch" + std::to_string(lever)).play();
    // The lever toggles, and a second pull switches it off again. The state is not stored: both
    // levers are off whenever the scene is loaded.
    bool& isOn = lever == 1 ? switch1On_ : switch2On_;
    isOn = !isOn;
}

// --- the game

Story Weather::playGame() {
    const Character bob = character("bob");
    for (const std::string& weather : weathers_) {
        raise(weather);
        clip(weather + "Sign").onClick(this, &Weather::jumpOnto, weather);
    }

    std::string stuck; // A wrong button stays down until the next right one.
    // One lock handed from phase to phase: the camera while Bob speaks, nothing while the player
    // chooses, then the controls and the camera while the answer is shown. Each assignment ends
    // the phase before.
    ScopedLock watching;
    for (const std::string& called : weathers_) {
        bob.setCurrent(called);
        Done said = bob.say(called);
        while (true) {
            const Done landed = landOnButton(); // He may jump at the first word.
            watching = lockCamera(clip("monitor"));
            await(any(landed, said));
            watching.release();
            await(askUntil(landed, bob));
            watching = lockControls();
            await(sink(chosen_));
            watching = std::move(watching) + lockCamera(clip("monitor"));
            clip("monitor.weather").stop(chosen_);
            // Sets him beside the button he has pressed. Its platform reaches 43 to either side,
            // so 100 clears it, and the next landOnButton does not find him there at once.
            player().put({player().x() + 100, notGiven});
            if (chosen_ == called) break;

            // Example: "rainy" is called and he lands on "windy", which stays down as stuck. If
            // "rainy" follows, both buttons rise and the next call starts without a mistake; if
            // another wrong one follows, the game is over.
            if (!stuck.empty()) {
                await(bob.say("way_wrong"));
                sendBack();
                co_return;
            }
            stuck = chosen_;
            said = bob.say("wrong_" + called);
        }
        // Stored before Bob's last words, so that leaving from here on leads to the celebration.
        // The levers count as they stand at this moment.
        if (called == weathers_.back() && stopsMachine()) store(PLAYING_OUTRO);
        await(bob.say("correct"));
        raise(chosen_);
        // Empties stuck while raising its button, which gives the next call its own free mistake.
        if (!stuck.empty()) raise(std::exchange(stuck, ""));
    }
    if (stored(PLAYING_OUTRO)) stopMachine();
    else lose();
}

// Both levers must be on and the chief out of his cell. A game won without these ends in lose.
bool Weather::stopsMachine() const { return switch1On_ && switch2On_ && stored(CHIEF_OUT); }

Story Weather::landOnButton() {
    while (true) {
        for (const std::string& weather : weathers_)
            if (standsOn(player(), clip(weather + "Btn"))) {
                chosen_ = weather;
                co_return;
            }
        // Looks again in the next frame, until he stands on one of the five. The wait is what lets
        // the game go on meanwhile.
        await(Done::nextFrame());
    }
}

// A tap on a button or its picture. Without help, many jumps would end on another button.
Story Weather::jumpOnto(std::string weather) {
    constexpr double above = 60;
    const auto locked = lockControls();
    const Thing button = clip(weather + "Btn");
    // Aims 60 above the button, so that he comes down on it from above.
    await(leapTo(player(), {button.x(), button.y() - above}));
    await(wait(0.3)); // Until he has landed, the pointer must not steer him away.
}

void Weather::raise(const std::string& weather) {
    const Thing button = clip(weather + "Btn");
    button.solid();
    button->getOrAdd<Motion>();
    button->get<hit::Platform>()->hitRect = Rectangle{-43, -4, 86, 24}; // Whoever walks by does not press it.
    button.move(0.3, {.y = buttonUpY});
}

Story Weather::sink(std::string weather) {
    const Thing button = clip(weather + "Btn");
    await(button.move(0.75, {.y = buttonDownY}));
    // Comes after the move, so that the button carries him down; raise makes it solid again.
    button.solid(false); // Whoever walks over it does not press it.
}

Story Weather::lose() {
    const auto locked = lockControls();
    {
        // The view ends with this block, before the player cries, so that the camera can return to
        // him.
        const auto view = lockCamera(clip("monitor")); // Bob stands beside it.
        await(character("bob").say("levers"));
    }
    player().animate({Anim::Cry, Anim::Grief});
    await(wait(3));
    sendBack();
}

void Weather::sendBack() { goTo<WeatherInt>({.x = 4230, .y = 750, .direction = "left"}); }

// --- the ending

Story Weather::stopMachine() {
    const auto locked = lockControls();
    // Not awaited: all five go down together while the lightning begins.
    for (const std::string& weather : weathers_) sink(weather);
    await(strikeBob());
    await(unlockElevator());
    await(arrestBob());

    constexpr Point sky{2800, 420};
    constexpr double slowly = 0.005;
    announce("end_game");
    await(wait(1));
    SceneUtil::setCameraPoint(this, sky.x, sky.y, false, slowly);
    await(clip("beams").move(5, {.alpha = 0}));
    goTo<Zero>({.x = 1515, .y = 1490, .direction = "right", .fadeIn = 1, .fadeOut = 2});
}

Story Weather::strikeBob() {
    const Character bob = character("bob");
    const auto camera = lockCamera(clip("monitor"));
    await(wait(1));
    bob.animate(Anim::Hurt);
    showSoundImage("pow.swf", bob);
    sound("effects/lightning_strike_01.mp3");
    strike(*this, {1300, 800}, bob, {.strikes = 3, .interval = 0.1, .seconds = 0.4});
    await(wait(0.25));
    // Throws him half a screen to the left and out of view. He is then set down at -100, until
    // arrestBob brings him back.
    await(bob.move(0.75, {.x = bob.x() - shellApi->viewportWidth / 2, .y = bob.y() - 200}));
    bob.standAt({-100, groundY});
    bob.animate(Anim::Stand);
}

Story Weather::unlockElevator() {
    const Thing lock = clip("lock");
    await(player().walkTo(lock, {.minTargetDelta = Point{20, 100}}));
    // The card is taken only after its flight has ended at the lock.
    await(flyCard(RAINBOW_KEY, lock));
    take(RAINBOW_KEY);
    remove(lock);
    sound("effects/elevator.mp3");
    await(clip("elevator").move(5, {.y = 890, .ease = Ease::QuadInOut}));
}

Story Weather::arrestBob() {
    const Character bob = character("bob"), chief = character("chief");
    bob.standAt({700, groundY});
    const auto camera = lockCamera(bob);
    await(bob.walkTo({2000, 1704}));
    await(bob.say("ending"));

    constexpr double ropesEndY = 1060, policeY = 1700;
    clip("ropes").move(2.5, {.y = ropesEndY, .ease = Ease::BounceOut});
    const Character police[] = {character("officer1"), character("officer2"), chief};
    for (const Character& officer : police) {
        officer.animate(Anim::Climb);
        officer.move(5, {.y = policeY});
    }
    // Nobody awaits the officers' moves, so this must last as long as their 5 seconds; if it were
    // shorter, they would stand in mid-air.
    await(wait(5));
    for (const Character& officer : police) officer.animate(Anim::Stand);
    bob.toFront(); // He is so small.
    await(chief.sayCurrent());
}

} // namespace game::tropical
