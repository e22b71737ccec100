/*
 * Plays the finale as one long story under a single lock, from the Mega Trickster's fall to the
 * end of the island. The eight tricksters appear in two groups, then run across the stage one by
 * one and knock him about. Those hits arrive as zone events beside the main story: struck() starts
 * comeBack(), and fallAsleep() waits for it or cuts it short before he lies down. What follows
 * relies on him being back on the stage.
 */
#include "game/scenes/space/outro/Outro.h"

#include "game/components/hit/hits.h"
#include "game/dialog/Dialog.h"
#include "game/fsm/FSMControl.h"
#include "game/group/CameraGroup.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/asking.h"
#include "game/scene/staging.h"
#include "game/scenes/space/spaceship/Spaceship.h"
#include "game/systems/hit/HazardHitSystem.h"
#include "game/systems/hit/ZoneHitSystem.h"
#include "game/util/CharUtils.h"

namespace game::space {

namespace {

struct Run {
    const char* trickster;
    Point end;
    // The ends lie between 360 and 540 or between 1187 and 1319, so 700 tells the two sides apart.
    // Whoever ends on the left has appeared on the right, and the other way round.
    bool endsLeft() const { return end.x < 700; }
};
constexpr Run runs[] = {
    {SpaceNames::BLUE_TRICKSTER, {465, 599}},       {SpaceNames::YELLOW_TRICKSTER, {1280, 440}},
    {SpaceNames::PINK_TRICKSTER, {460, 440}},       {SpaceNames::PURPLE_TRICKSTER, {1200, 400}},
    {SpaceNames::RED_TRICKSTER, {360, 539}},        {SpaceNames::LIGHT_GREEN_TRICKSTER, {1187, 677}},
    {SpaceNames::DARK_GREEN_TRICKSTER, {540, 610}}, {SpaceNames::ORANGE_TRICKSTER, {1319, 677}},
};

constexpr Point leftSide{475, 540}, rightSide{1264, 550}, onStage{870, 480}, aboveStage{870, 200}, friends{1065, 830};
constexpr Point shove{400, 500}, arrival{20, 50};

} // namespace

void Outro::loaded() {
    SpaceScene::loaded();
    setupProfessor();
    for (const Run& run : runs) {
        character(run.trickster).setAlpha(0);
        // The tricksters are hazards, and this is the push that they give to whomever they hit.
        character(run.trickster)->add<hit::Hazard>(shove.x, shove.y);
    }
    addSystem<HazardHitSystem>();
    character("shirley").setPresent(false);
    trickster = character(MEGA_TRICKSTER);
    showTricksterHud();
    keepInSight(clip("shadow"));
    zoomIn();
    cutTo(trickster);
    play();
}

void Outro::zoomIn() {
    constexpr double zoom = 1.2;
    const Thing view = thing(CameraGroup::CAMERA_ID);
    const Ref<Camera> camera = view->get<Camera>();
    // A camera that is already closer than 1.2 stays as it is. The view gets its scale directly as
    // well, so the film opens zoomed in instead of gliding there.
    camera->scaleTarget = std::max(camera->scaleTarget, zoom);
    camera->updateLimits(camera->scaleTarget);
    view.setScale(camera->scaleTarget);
}

Story Outro::play() {
    const auto locked = lockControls();
    trickster.animate(Anim::Fall);
    await(trickster.move(1.7, {.y = 490, .ease = Ease::QuadInOut}));
    // The drop before this is a plain move. From here on he needs the states, because comesDown()
    // waits for him to stand.
    CharacterGroup::of(*this)->addFSM(*trickster.operator->());
    await(trickster.say("intro"));
    // These four end their runs on the right, so they appear on the left and have the whole stage
    // to cross. The next four do the opposite.
    await(
        fade({thing(YELLOW_TRICKSTER), thing(PURPLE_TRICKSTER), thing(ORANGE_TRICKSTER), thing(LIGHT_GREEN_TRICKSTER)},
             1, leftSide));
    await(fade({thing(PINK_TRICKSTER), thing(RED_TRICKSTER), thing(BLUE_TRICKSTER), thing(DARK_GREEN_TRICKSTER)}, 1,
               rightSide));
    await(showdown());
    await(fallAsleep());
    showTricksterHud(false);
    await(unmask(false));
    await(unmask(true));
    await(arrest());
    await(congratulate());
    store(caught(MEGA_TRICKSTER));
    await(completeIsland());
}

Story Outro::fade(std::vector<Thing> things, double alpha, Point place) {
    lookAt(place);
    Done last;
    for (const Thing& thing : things) {
        // When they appear, the last one takes 2.5 seconds instead of 2. When they fade away, all
        // take 2. Either way the last one is never done before the others, so waiting for it is
        // enough.
        const bool dawdles = alpha > 0 && &thing == &things.back();
        last = thing.move(dawdles ? 2.5 : 2, {.alpha = alpha, .ease = Ease::QuadIn});
    }
    await(last);
}

// --- The runs

Story Outro::showdown() {
    trickster->add<hit::Zone>()->entered.add(this, &Outro::struck);
    addSystem<ZoneHitSystem>();
    lookAt(trickster);
    constexpr double patience = 6; // Nobody waits for one who has lost the way.
    for (const Run& run : runs) {
        const Character runner = character(run.trickster);
        std::vector<Point> path{{650, 450}, {1000, 470}, run.end};
        // Both ways lead past the middle of the stage at 870, where the Mega Trickster stands, so
        // that each runner can hit him.
        if (run.endsLeft()) path = {{900, 470}, {650, 470}, run.end};
        const Done arrived = runner.walkPath(path, {.minTargetDelta = arrival});
        standFirm(runner); // The others must not knock it over.
        // After 6 seconds the next one starts, even if this one is still on its way. The eight
        // runs can't take longer than about 48 seconds.
        await(any(arrived, wait(patience)));
    }
}

void Outro::struck(const std::string& /*zone*/, const std::string& runner) {
    if (runner == player()->get<Id>()->id) return; // He has only landed beside the player.
    showSoundImage("whack.swf", trickster);
    // A second hit may come while he is still walking back. The old way back is dropped, or two
    // stories would steer him at once.
    wayBack_.cancel();
    wayBack_ = comeBack();
}

Story Outro::comeBack() {
    constexpr double highestJump = 180;
    await(comesDown());
    // The stage is at 480, so a y of more than 660 is well below it. From 200 he falls onto the
    // stage again.
    if (trickster.y() > onStage.y + highestJump) { // He has fallen off, and drops in once more.
        trickster.put(aboveStage);
        await(comesDown());
    }
    await(trickster.walkTo(onStage));
}

Story Outro::comesDown() {
    await(wait(0.3)); // By then he flies, if something has thrown him over.
    // Each change of state wakes the loop, which goes on waiting until that state is "stand". If
    // he stands already, it ends at once.
    const Ref<FSMControl> machine = trickster->get<FSMControl>();
    while (machine->stateType() != "stand") await(machine->stateChange);
}

Story Outro::fallAsleep() {
    // One limit of 15 seconds for all ways back together. The loop looks at wayBack_ anew each
    // time, because another hit may have replaced it while this was waiting.
    const Done patience = wait(15);
    while (!wayBack_.isOver() && !patience.isOver()) await(any(wayBack_, patience));
    // From now on nobody who touches him can call struck() and wake him.
    trickster->remove<hit::Zone>();
    if (!wayBack_.isOver()) {
        // If time has run out, he is put on his place without walking, so that he falls asleep
        // where the rest of the film expects him.
        wayBack_.cancel();
        trickster.put(onStage);
    }
    trickster.animate(Anim::SitSleepLoop);
    talkAsleep(trickster);
    // Higher up, his balloon would seem to come from the teddy of his shadow.
    trickster->get<Dialog>()->dialogPositionPercents = Point{0, 0.1};
    await(trickster.say("sleeping"));
    await(wait(1));
}

// --- The end

Story Outro::unmask(bool onTheLeft) {
    std::vector<Thing> masks;
    // The masks are chosen by where the runners have ended, because the camera looks at one side
    // at a time.
    for (const Run& run : runs)
        if (run.endsLeft() == onTheLeft)
            masks.push_back(CharUtils::getPart(character(run.trickster), CharUtils::FACIAL_PART));
    await(fade(masks, 0, onTheLeft ? leftSide : rightSide));
}

Story Outro::arrest() {
    const Character shirley = character("shirley");
    shirley.setPresent(true);
    lookAt(shirley);
    // The walk is kept and awaited later, so that she already stands firm while she is on her way.
    const Done arrived = shirley.walkTo({1068, 410});
    standFirm(shirley);
    await(arrived);
    await(shirley.say("caught"));
}

Story Outro::congratulate() {
    lookAt(friends);
    await(character("hip").say("win")); // Hop ends the sentence.
    await(professorIncomingMessage("win"));
}

// The film leaves for the spaceship when the closing popup has gone, and not when play() ends.
void Outro::endPopupRemoved() { goTo<Spaceship>({.x = 865, .y = 865, .direction = "right"}); }

} // namespace game::space
