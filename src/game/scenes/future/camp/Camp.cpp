/*
 * Runs two strands. In the search for the crew, follow brings a scout along as companion, findCrew
 * waits until the player reaches Morris with him, and takeOn seats the right one. Which sailor is
 * due is kept in no member but worked out from the stored FIND and FOUND events, so the search
 * goes on where it stood when the scene is loaded again. The other strand is the compass popup,
 * after which Wendy may speak.
 */
#include "game/scenes/future/camp/Camp.h"

#include "engine/util/PlatformUtils.h"
#include "game/scene/asking.h"
#include "game/scene/reminding.h"
#include "game/scene/tapping.h"
#include "game/ui/popup/OneShotPopup.h"

#include <algorithm>

namespace game::future {

namespace {
// Whoever taps it has found the sea, and tells Wendy where it is.
class Compass : public OneShotPopup {
public:
    Compass() : OneShotPopup("scenes/future/camp/compass", false) {}

private:
    void build() override { closeOnTap(); }
    Story closeOnTap() {
        await(wait(1)); // The second half of a double tap on Wendy is no answer.
        await(clip("content").clicked());
        close();
    }
};

} // namespace

const std::vector<Camp::Sailor> Camp::crew{
    {NAVIGATOR, "scout1", 3150}, {ROWER, "scout4", 3300}, {BOAT_SAFETY, "scout2", 3225}, {COOK, "scout5", 3375}};

void Camp::loaded() {
    FutureScene::loaded();
    morris_ = character(MORRIS);
    setUpFriend(MORRIS, TEACHER_BADGE, "tm");
    // Scouts found on an earlier visit are put on their seats at once; only their x is given.
    for (const Sailor& sailor : crew)
        if (stored(FOUND + sailor.skill)) character(sailor.scout).put({sailor.seat, notGiven});
    on("follow_me_*", &Camp::follow);
    const std::string search = std::string(FIND) + SAILORS;
    task(search, FOUND_ALL_SAILORS, &Camp::findCrew);
    if (!stored(search)) showWay("scout3");
    else if (wantedSailor()) remind(*this, MORRIS);
    alertAfter(FOUND_ALL_SAILORS);

    on("open_compass", &Camp::showCompass);
    const Thing fence = thing("L6S1_spelldrop_BGinteraction");
    keepInSight(fence);
    if (PlatformUtils::onTouchDevice()) fence.put({fence.x(), fence.y() - 80}); // A finger must not cover the letters.
}

// --- The crew

// The island's event groups tell whom Morris needs next.
const Camp::Sailor* Camp::wantedSailor() const {
    // If the navigator is asked for and found, and the rower only asked for, the second entry is
    // returned.
    const auto isWanted = [this](const Sailor& s) { return stored(FIND + s.skill) && !stored(FOUND + s.skill); };
    const auto wanted = std::ranges::find_if(crew, isWanted);
    return wanted == crew.end() ? nullptr : &*wanted;
}

Story Camp::findCrew() {
    speakAsTold(morris_);
    // takeOn returns only after his thanks, so the next sailor is looked up when that line is
    // over.
    while (const Sailor* wanted = wantedSailor()) {
        morris_.setCurrent(FIND + wanted->skill);
        await(morris_.reached());
        // The player may come alone. Then Morris answers, and the wait begins anew.
        const Character scout = companion_.stay();
        if (!scout) {
            answer(morris_);
            continue;
        }
        hush();
        if (scout.name() == wanted->scout) {
            await(takeOn(*wanted));
        } else {
            companion_.sendHome(scout);
            morris_.say("no_" + wanted->skill);
        }
    }
    store(FOUND_ALL_SAILORS);
}

Story Camp::takeOn(Sailor sailor) {
    const auto locked = lockControls();
    // Stored before the walk: from here on wantedSailor passes over him.
    store(FOUND + sailor.skill);
    const Character scout = character(sailor.scout);
    setTappable(scout);
    scout.walkTo({sailor.seat, scout.y()});
    const Done thanked = morris_.lineEnds();
    morris_.say("thanks_" + sailor.skill); // He goes on with whom he needs next.
    await(thanked);
}

void Camp::follow(const std::string& scout) {
    if (!stored(FOUND_ALL_SAILORS)) companion_.bring(character(scout));
}

// --- The badges

Story Camp::showCompass() {
    await(open<Compass>()->removed);
    if (!has(COMPASS)) await(character("wendy").say("sea"));
}

} // namespace game::future
