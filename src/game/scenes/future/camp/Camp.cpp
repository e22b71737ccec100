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
    for (const Sailor& sailor : crew)
        if (stored(FOUND + sailor.skill)) character(sailor.scout).put({sailor.seat, notGiven});
    on("follow_me_*", &Camp::follow);
    const std::string search = std::string(FIND) + SAILORS;
    task(search, FOUND_ALL_SAILORS, &Camp::findCrew);
    if (!stored(search)) showWay("scout3");
    else if (const Sailor* wanted = wantedSailor()) remind(*this, MORRIS, FIND + wanted->skill);
    alertAfter(FOUND_ALL_SAILORS);

    on("open_compass", &Camp::showCompass);
    const Thing fence = thing("L6S1_spelldrop_BGinteraction");
    keepInSight(fence);
    if (PlatformUtils::onTouchDevice()) fence.put({fence.x(), fence.y() - 80}); // A finger must not cover the letters.
}

// --- The crew

// The island's event groups tell whom Morris needs next.
const Camp::Sailor* Camp::wantedSailor() const {
    const auto isWanted = [this](const Sailor& s) { return stored(FIND + s.skill) && !stored(FOUND + s.skill); };
    const auto wanted = std::ranges::find_if(crew, isWanted);
    return wanted == crew.end() ? nullptr : &*wanted;
}

Story Camp::findCrew() {
    speakAsTold(morris_);
    while (const Sailor* wanted = wantedSailor()) {
        await(morris_.reached());
        const Character scout = companion_.stay();
        if (!scout) {
            await(morris_.say(FIND + wanted->skill));
            continue;
        }
        const auto locked = lockControls();
        if (scout.name() == wanted->scout) {
            store(FOUND + wanted->skill);
            setTappable(scout);
            scout.walkTo({wanted->seat, scout.y()});
            const Done thanked = morris_.lineEnds();
            morris_.say("thanks_" + wanted->skill); // He goes on with whom he needs next.
            await(thanked);
        } else {
            companion_.sendHome(scout);
            await(morris_.say("no_" + wanted->skill));
        }
    }
    store(FOUND_ALL_SAILORS);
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
