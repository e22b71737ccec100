/*
 * Runs the scene's two obstacles and its lift. loaded() holds the player back in front of officerA
 * until the doughnuts are handed over, gives the questions of officerB to a task, and starts one
 * lift story for each direction. The questions open the apartment popups, and the
 * ANSWERED_ACTIVITIES event that ends them also makes the way up tappable.
 */
#include "game/scenes/space/tallTower/TallTower.h"

#include "game/scene/giving.h"
#include "game/scene/mechanics.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"
#include "game/scenes/space/tallTower/ApartmentActivities.h"
#include "game/util/ToolTipCreator.h"

namespace game::space {

namespace {
constexpr int questions = 5;
constexpr char ANSWERED_QUESTION[] = "answered_question";
constexpr double upstairs = 400; // Who is no further below the upper end of the lift.
constexpr Point beforeOfficer{1100, 3570};
} // namespace

void TallTower::loaded() {
    SpaceScene::loaded();
    const Thing zone = clip("policeZone"), up = clip("liftUp"), down = clip("liftDown");
    // The line is also drawn when the card has been received but is still held. It is left out
    // once the card has been given away.
    if (!stored("gotItem_doughnuts_and_coffee") || has(DOUGHNUTS_AND_COFFEE)) {
        const double edge = zone.x() - zone.width() / 2;
        guard_ = keepOut({.line = {.rightOf = edge}, .backTo = beforeOfficer, .guard = "officerA"});
    }
    remove(zone);
    task("start_apartment", ANSWERED_ACTIVITIES, &TallTower::askQuestions);

    ToolTipCreator::addToEntity(up, ToolTipType::EXIT_UP, {.label = "UP"});
    ToolTipCreator::addToEntity(down, ToolTipType::EXIT_DOWN, {.label = "DOWN"});
    runLift(up, down, {.start = {3100, 3400}, .above = 50});
    runLift(down, up, {.start = {3100, 1135}, .above = 80});
    if (!stored(ANSWERED_ACTIVITIES)) unlockLift();
    const char* guide = "officerA";
    // Y grows downwards, so a small y is upstairs. With the upper end at y 1100, a player who
    // enters above 1500 is reminded by the dreamer, and anybody lower by officerB.
    if (stored(ANSWERED_ACTIVITIES) && !stored(caught(MEGA_TRICKSTER)))
        guide = player().y() < down.y() + upstairs ? "dreamer" : "officerB";
    remind(*this, guide);
}

Story TallTower::useCard(std::string card) { return card == "donuts" ? giveDoughnuts() : SpaceScene::useCard(card); }

Story TallTower::giveDoughnuts() {
    await(inventoryClosed());
    const auto locked = lockControls();
    await(player().walkTo(beforeOfficer, {.face = Facing::Right}));
    // Started here but awaited last, so that the guard is already gone while the officer is still
    // talking.
    const Done thanks = handOver(DOUGHNUTS_AND_COFFEE, character("officerA"), "got_dougnuts");
    take(DOUGHNUTS_AND_COFFEE); // Who leaves now may pass.
    guard_.cancel();
    await(thanks);
}

// --- The apartments

Story TallTower::askQuestions() {
    const Character officer = character("officerB");
    // The handlers for the five lines are set before a question becomes current, so the end of a
    // line finds its popup even when earlier questions are skipped below.
    for (int number = 0; number < questions; ++number)
        onLineEnd(officer, "question" + std::to_string(number), {this, &TallTower::showApartment, number});
    for (int number = stepsDone(*this, ANSWERED_QUESTION); number < questions; ++number) {
        officer.setCurrent("question" + std::to_string(number)); // Whoever walks off or comes back goes on here.
        // Question 0 waits for answered_question1, and so on. The last, question 4, waits for
        // ANSWERED_ACTIVITIES instead of a fifth numbered event.
        await(event(number + 1 < questions ? ANSWERED_QUESTION + std::to_string(number + 1) : ANSWERED_ACTIVITIES));
    }
}

Story TallTower::showApartment(int number) {
    await(open<ApartmentActivities>(number)->removed);
    character("officerB").say("answer" + std::to_string(number));
}

// --- The lift

Story TallTower::unlockLift() {
    setTappable(clip("liftUp"), false);
    await(event(ANSWERED_ACTIVITIES));
    setTappable(clip("liftUp"));
}

// Serves one direction for as long as its starting end exists. The tube is in front of the player
// during the ride and goes behind again afterwards. The controls are locked anew on each pass and
// released at its end, before the next wait.
Story TallTower::runLift(Thing from, Thing to, Ride ride) {
    constexpr double seconds = 4;
    const Thing tube = clip("tube");
    while (from) {
        await(from.reached());
        const auto locked = lockControls();
        tube.toFront();
        await(player().walkTo(ride.start, {.face = Facing::Left, .minTargetDelta = Point{40, 20}}));
        sound("effects/elevator.mp3");
        // Stops a little above the other end: with that end at y 1100 and 50 above, the player
        // floats to 1050 and walks the rest.
        await(floatTo(player(), to.y() - ride.above, seconds, Ease::QuadInOut));
        await(player().walkTo(to, {.minTargetDelta = Point{30, 50}}));
        tube.toBack();
    }
}

} // namespace game::space
