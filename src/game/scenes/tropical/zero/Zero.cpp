#include "game/scenes/tropical/zero/Zero.h"

#include "game/abilities/AddBalloon.h"
#include "game/abilities/characterAbilities.h"
#include "game/components/hit/ValidHit.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionTarget.h"
#include "game/scene/afterwards.h"
#include "game/scene/giving.h"
#include "game/scene/mechanics.h"
#include "game/scene/tapping.h"
#include "game/scenes/tropical/disguise.h"
#include "game/scenes/tropical/weather/Weather.h"
#include "game/ui/popup/HowToPlay.h"
#include "game/util/CharUtils.h"

#include <fmt/core.h>

namespace game::tropical {

namespace {
constexpr int rows = 3, places = 3, placesThatLeadOn[rows] = {2, 3, 1}; // From below.
constexpr double raisedY = -180, loweredY = -50, tuneLasts = 15, lastNotes = 4, climbed = 90;
} // namespace

void Zero::loaded() {
    const bool isFirstVisit = !stored("visited_tropical_act0");
    TropicalScene::loaded();
    if (isFirstVisit) CharUtils::removeSpecialAbilityByClass(player(), classOf<AddBalloon>, true);
    clip("sunshades").show(stored(STOPPED_BOB_A_JOB) || stored(PLAYING_OUTRO));
    if (stored(PLAYING_OUTRO)) {
        finale();
        return;
    }

    remove(character("king"));
    if (stored(MEET_EMILY_IN_CASTLE)) {
        remove(character("princessEmily"));
        removePippin();
    } else partFromEmily();

    const Thing gate = thing("gateinteraction");
    gate.setAlpha(0);
    gate.leadsTo(character("guardFemale"));

    setUpItems({PIPE}, FIND_PIPE, true);
    on(FIND_PIPE, &Zero::showPipe);
    wishes(character("snakeCharmer"), {.item = PIPE, .stores = RETURNED_PIPE}); // His thanks raise the ropes.
    setUpRopes();
    on("extend_ropes", &Zero::raiseRopes);
}

Story Zero::partFromEmily() {
    ScopedLock locked = lockControls();
    await(player().say("thanks")); // Emily and Pippin answer.
    await(fadeOut());
    remove(character("princessEmily"));
    removePippin();
    store(MEET_EMILY_IN_CASTLE);
    await(fadeIn());
    locked.release();
    teachToPlay(*this);
}

// --- the ropes

void Zero::setUpRopes() {
    softenGround(player()); // He could just jump onto the terraces.
    for (int row = 1; row <= rows; ++row)
        for (int place = 1; place <= places; ++place) {
            const std::string number = fmt::format("{}_{}", row, place);
            const bool leadsOn = place == placesThatLeadOn[row - 1];
            const Rope& rope = ropes_.emplace_back(
                Rope{thing("climb" + number), clip("rope" + number), clip("rope" + number + ".rope"), row, leadsOn});
            const int index = static_cast<int>(ropes_.size()) - 1;
            rope.ladder.onTouched(this, &Zero::climbRope, index);
            rope.basket.onClick(this, &Zero::tapRope, index);
            if (isSolved(rope)) rope.art.put({notGiven, raisedY});
            else letClimb(rope, false);
        }
    aimAtRopes();
}

// A jump to one rope leads past others, which must not catch the player.
Story Zero::aimAtRopes() {
    constexpr double halfway = 50;
    ValidHit* grip = player()->add<ValidHit>();
    grip->inverse = true;
    Done aimed = Done::already();
    while (true) {
        // After a quick tap his target takes a moment to get there.
        if (player()->get<MotionControl>()->inputActive) aimed = wait(0.15);
        if (!aimed.isOver()) {
            const double aim = player()->get<MotionTarget>()->target().x;
            for (const Rope& rope : ropes_)
                grip->setHitValidState(rope.ladder.name(), std::abs(aim - rope.ladder.x()) < halfway);
        }
        await(Done::nextFrame());
    }
}

bool Zero::isSolved(const Rope& rope) const { return rope.leadsOn && stored(CORRECT_ROPE + std::to_string(rope.row)); }

void Zero::raiseRopes() {
    ropesAreUp_.cancel();
    ropesAreUp_ = holdRopesUp();
}

Story Zero::holdRopesUp() {
    for (const Rope& rope : ropes_) move(rope, true);
    await(silence(*this, character("snakeCharmer"))); // Then he plays.
    await(wait(tuneLasts - lastNotes));
    if (!isOnTop()) player().say("quick");
    const Done over = wait(lastNotes);
    for (double sway = 5; !over.isOver(); sway = -sway) {
        for (const Rope& rope : ropes_)
            if (!isSolved(rope)) rope.art.put({sway, notGiven});
        await(wait(0.08));
    }
    await(climb_); // Whoever is on his way up gets there.
    lowerRopes();
    if (!isOnTop()) askForTune("too_late");
}

// The way down from a terrace is long, so the charmer hears the player there and plays again.
Story Zero::askForTune(std::string line) {
    constexpr double beach = 1400;
    await(player().say(line));
    if (player().y() < beach) await(character("snakeCharmer").sayCurrent());
}

bool Zero::isOnTop() const { return stored(CORRECT_ROPE + std::to_string(rows)); }

void Zero::lowerRopes() {
    for (const Rope& rope : ropes_) move(rope, false);
}

void Zero::move(const Rope& rope, bool up, double seconds) {
    if (isSolved(rope)) return;
    letClimb(rope, up);
    rope.art.move(seconds, {.x = 0, .y = up ? raisedY : loweredY});
}

void Zero::letClimb(const Rope& rope, bool climb) {
    rope.ladder.solid(climb);
    setTappable(rope.basket, climb);
    removeHint(rope.basket); // The hand would point at wrong ropes, too.
}

// A tap is enough to get up, from wherever the player stands. A wrong rope lets go of him halfway.
Story Zero::climbTappedRope(int index) {
    const Rope rope = ropes_[index];
    const double start = player().y(), halfway = rope.ladder.y() - 150;
    await(climb(player(), rope.ladder, rope.leadsOn ? notGiven : halfway));
    if (start - player().y() > climbed) choose(rope);
}

// A held finger leads him onto a rope, too. It counts once he has begun to climb it, or is at its top. Whoever runs by
// only brushes it.
Story Zero::climbRope(int index) {
    constexpr double top = 255;
    const Rope rope = ropes_[index];
    const double start = player().y();
    const auto holdsOn = [&] { return std::abs(player().x() - rope.ladder.x()) <= 1; };
    await(wait(0.1));
    while (player().y() > std::max(start - climbed, rope.ladder.y() - top)) {
        if (!holdsOn()) co_return;
        await(wait(0.1));
    }
    if (holdsOn()) choose(rope);
}

void Zero::choose(const Rope& rope) {
    if (rope.leadsOn) {
        if (isSolved(rope)) return;
        store(CORRECT_ROPE + std::to_string(rope.row));
        if (!isOnTop()) raiseRopes(); // The charmer begins his tune anew.
        return;
    }
    if (ropesAreUp_.isOver()) return;
    ropesAreUp_.cancel();
    lowerRopes();
    askForTune("wrong_rope");
}

// --- the finale

Story Zero::finale() {
    constexpr double placeX = 1515, perchX = 1690;
    const auto locked = lockControls();
    player().put({placeX, notGiven});                            // He may come from anywhere, if he has missed the end.
    if (stored(DISGUSED)) takeOffCostume(*shellApi, disguise()); // Nobody celebrates Disguiso.
    const Character emily = character("princessEmily"), pippin = character("pippin");
    remove(character("snakeCharmer"));
    pippin.put({perchX, notGiven});
    store(STOPPED_BOB_A_JOB);
    await(emily.say("hero"));
    await(pippin.say("zero"));
    await(getStar(false, 8));
    await(character("king").say("cake"));
    await(completeIsland());
}

void Zero::endPopupRemoved() {
    forget(PLAYING_OUTRO); // Until now, each visit plays the finale.
    goTo<Weather>({.x = 1940, .y = 1720, .direction = "right", .fadeIn = 0, .fadeOut = 1});
}

} // namespace game::tropical
