#include "game/scenes/future/camp/Camp.h"

#include "engine/util/PlatformUtils.h"
#include "game/scene/asking.h"
#include "game/scene/reminding.h"
#include "game/scene/tapping.h"
#include "game/ui/popup/OneShotPopup.h"
#include "game/util/EntityUtils.h"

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

const std::vector<Camp::Sailor> Camp::crew{{NAVIGATOR, "scout1", 3150},
                                           {ROWER, "scout4", 3300},
                                           {BOAT_SAFETY, "scout2", 3225},
                                           {COOK, "scout5", 3375}};

void Camp::loaded() {
    FutureScene::loaded();
    morris_ = character(MORRIS);
    setUpFriend(MORRIS, TEACHER_BADGE, "tm");
    for (const Sailor& sailor : crew)
        if (stored(FOUND + sailor.skill)) character(sailor.scout).put({sailor.seat, notGiven});
    on("follow_me_*", &Camp::follow);
    task(FIND_SAILORS, FOUND_ALL_SAILORS, &Camp::findCrew);
    if (!stored(FIND_SAILORS)) showWay("scout3");
    alertAfter(FOUND_ALL_SAILORS);

    on("open_compass", &Camp::showCompass);
    const Thing fence = thing("L6S1_spelldrop_BGinteraction");
    keepInSight(fence);
    if (PlatformUtils::onTouchDevice()) fence.put({fence.x(), fence.y() - 80}); // A finger must not cover the letters.
}

// --- The crew

Story Camp::findCrew() {
    for (const Sailor& sailor : crew)
        if (!stored(FOUND + sailor.skill)) await(find(sailor));
    store(FOUND_ALL_SAILORS);
}

Story Camp::find(Sailor wanted) {
    constexpr double earshot = 400;
    speakAsTold(morris_);
    if (EntityUtils::distanceBetween(player(), morris_) < earshot) await(morris_.say("find_" + wanted.skill));
    else remind(*this, MORRIS, "find_" + wanted.skill);
    while (!stored(FOUND + wanted.skill)) {
        await(morris_.reached());
        const Character scout = companion_.stay();
        if (!scout) {
            await(morris_.say("find_" + wanted.skill));
            continue;
        }
        const auto locked = lockControls();
        if (scout.name() == wanted.scout) {
            store(FOUND + wanted.skill);
            setTappable(scout);
            scout.walkTo({wanted.seat, scout.y()});
            await(morris_.say("thanks_" + wanted.skill));
        } else {
            companion_.sendHome(scout);
            await(morris_.say("no_" + wanted.skill));
        }
    }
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
