/*
 * Plays the scene in stages that stored flags keep apart, so that loaded() can rebuild each of
 * them. fixPanel() takes Natalie out to the panel and back; a mended panel announces "open_hatch",
 * which starts goBelow() and brings both down to the alien. There the talk turns on the television
 * and leads by way of the alien's trust to the space suit. Controls are locked during the walks,
 * but not while the panel is open.
 */
#include "game/scenes/future/space/Space.h"

#include "engine/ShellApi.h"
#include "game/scene/afterwards.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/future/space/ControlPanel.h"

namespace game::future {

namespace {

constexpr char SPACE_SUIT[] = "space_suit", GOT_SPACE_SUIT[] = "gotItem_space_suit";
constexpr Point atPanel{1950, 625}, inside{1650, 640}, atHatch{1300, 625}, besideHatch{1250, 625},
    throughHatch{1600, 850}, besideHap{1010, 1150}, beforeHap{1110, 1150}, natalieBelow{1010, 1125};

} // namespace

void Space::loaded() {
    FutureScene::loaded();
    natalie_ = character(NATALIE);
    hap_ = character("alien");
    setUpFriend(NATALIE, SPECIAL_SPACE_TOOL, "tm");
    passThrough(natalie_, {"wall"});
    showHap(stored(MET_HAP));
    // After the first meeting the hatch is gone and Natalie waits below, as goBelow() left them.
    if (stored(MET_HAP)) {
        remove(thing("hatch"));
        clip("door3").stop("opened");
        natalie_.put(natalieBelow);
        natalie_.face(Facing::Right);
    }

    on(FIX_PANEL, &Space::fixPanel);
    on("open_hatch", &Space::goBelow);
    on("turn_on_tv", &Space::showHap, true);
    on("lost_trust", &Space::loseTrust);
    setReach(hap_, {290, 150}); // It hangs above the player's head, whose answers must not cover it.
    on("answer_questions", &Space::answerQuestions);
    task(EARNED_HAPS_TRUST, GOT_SPACE_SUIT, &Space::getSuit);
    alertAfter(EARNED_HAPS_TRUST);
    // Heights grow downward. A player at y 625 is still above the hatch at 850 and is reminded by
    // "gamer"; further down Natalie does it.
    const bool isAboveThem = stored(MET_HAP) && player().y() < throughHatch.y;
    if (stored(FIXED_PANEL) && !stored(MET_HAP)) showWay(NATALIE); // She takes the player along.
    else if (!stored(EARNED_HAPS_TRUST)) remind(*this, isAboveThem ? "gamer" : NATALIE);
}

void Space::showHap(bool show) {
    clip("tv").show(show);
    hap_.show(show);
}

// She goes out through the air lock, whose two doors are never open together.
Story Space::fixPanel() {
    const Thing inner = clip("door1"), outer = clip("door2");
    {
        // The locks last to the end of this block, so they are gone when the panel opens, and are
        // taken again for the way back.
        const auto held = lockControls() + lockCamera(natalie_);
        await(inner.play());
        await(natalie_.walkTo(atPanel));
        // The same call opens a door and shuts it, in turn. Leaving one out would swap open and
        // shut from then on.
        await(inner.play());
        await(outer.play());
    }
    const auto panel = open<ControlPanel>();
    await(panel->removed);
    // Stored before she walks back: if the player leaves meanwhile, the next visit begins with
    // showWay().
    if (panel->complete) store(FIXED_PANEL);
    {
        const auto held = lockControls() + lockCamera(natalie_);
        await(outer.play());
        await(inner.play());
        await(natalie_.walkTo(inside));
        // Not awaited, so she speaks while the door is still shutting.
        inner.play();
        if (panel->complete) await(natalie_.say("thanks"));
    }
    if (panel->complete) {
        announce("open_hatch");
    } else {
        natalie_.say("again");
        prepareToAnimate(Anim::Angry);
    }
}

Story Space::goBelow() {
    const auto held = lockControls();
    await(
        all(player().walkTo(besideHatch, {.face = Facing::Right}), natalie_.walkTo(atHatch, {.face = Facing::Right})));
    remove(thing("hatch"));
    await(clip("door3").play());
    // Only Natalie's way is awaited. Both pass the same point, and then stop on two sides: the
    // player at 1110, she at 1010.
    player().walkPath({throughHatch, beforeHap}, {.dropThrough = true});
    await(natalie_.walkPath({throughHatch, besideHap}, {.face = Facing::Right, .dropThrough = true}));
    await(hap_.say("incoming")); // It turns the television on, and ends with "met_hap".
}

// The player stays until he has answered.
Story Space::answerQuestions() {
    const auto held = lockAvatar();
    await(silence(*this));
}

void Space::loseTrust() { prepareToAnimate(Anim::Angry); }

Story Space::getSuit() {
    // The suit is handed over before the waiting begins; its card follows when the alien has
    // finished.
    shellApi->getItem(SPACE_SUIT);
    await(silence(*this, hap_));
    await(showCard(SPACE_SUIT));
}

} // namespace game::future
