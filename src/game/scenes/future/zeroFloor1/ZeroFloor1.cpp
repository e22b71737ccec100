/*
 * Plays the arrival on the first visit and sets up the exhibition on every visit. INTRO_SHOWN
 * divides the two cases: without it arriveWithOldMan() brings the player, talks and gives the two
 * cards; with it loaded() removes the old man and his machine and makes up for cards that were not
 * received.
 */
#include "game/scenes/future/zeroFloor1/ZeroFloor1.h"

#include "game/scene/tapping.h"
#include "game/scenes/future/shared/THD.h"
#include "game/ui/popup/HowToPlay.h"
#include "game/util/SceneUtil.h"

namespace game::future {

void ZeroFloor1::init(Container* parentContainer) {
    // Done only until the intro has been shown, and before the base class sets up the scene.
    if (!stored(INTRO_SHOWN)) SceneUtil::removeIslandParts(this);
    ExhibitionFloor::init(parentContainer);
}

void ZeroFloor1::loaded() {
    ExhibitionFloor::loaded();
    speakFromAfar(character("guard")); // She stands on a ladder.
    oldMan_ = character(ZENDELL);
    timeMachine_ = clip("timeMachine");
    if (stored(INTRO_SHOWN)) {
        giveWhatIsMissing();
        remove(oldMan_);
        remove(timeMachine_);
    }
    setupExhibition({MORRIS, LISA, TREVOR});
    sendToSerena();
    if (!stored(INTRO_SHOWN)) arriveWithOldMan();
}

// The player may have left between the old man's last word and the cards.
void ZeroFloor1::giveWhatIsMissing() {
    for (const char* item : {TIMEHOLE_DETECTOR, PICTURE_DICTIONARY})
        if (!has(item)) give(item);
}

Story ZeroFloor1::arriveWithOldMan() {
    ScopedLock locked = lockControls();
    player().hide();
    oldMan_.hide();
    setTappable(oldMan_, false); // He speaks without being asked.
    timeMachine_.hide();
    await(wait(0.75));
    // The first two transitions are not awaited, so all three run together.
    whiteTransition(player(), true, "time_machine_depart.mp3");
    whiteTransition(oldMan_);
    await(whiteTransition(timeMachine_));

    player().walkTo({1120, 570}, {.face = Facing::Left});
    await(oldMan_.walkTo({1010, 570}));
    await(player().say("here")); // The old man answers, and tells what has happened.
    // Stored after the talk but before the cards: whoever leaves earlier sees the whole arrival
    // again, whoever leaves later gets the cards from giveWhatIsMissing().
    store(INTRO_SHOWN);

    await(give(TIMEHOLE_DETECTOR));
    await(give(PICTURE_DICTIONARY));
    await(oldMan_.walkTo({870, 570}));
    whiteTransition(timeMachine_, false);
    await(whiteTransition(oldMan_, false, "time_machine_depart.mp3"));
    remove(oldMan_);
    remove(timeMachine_);
    thd->showTHD();
    // The lock would otherwise last to the end of the coroutine; here the controls are free before
    // the lesson begins.
    locked.release();
    teachToPlay(*this);
}

} // namespace game::future
