#include "game/scenes/future/camp/Camp.h"

#include "engine/util/PlatformUtils.h"
#include "game/ui/popup/OneShotPopup.h"

namespace game::future {

namespace {
constexpr char FIND_SAILORS[] = "find_sailors", FOUND[] = "found_", FOUND_ALL_SAILORS[] = "found_all_sailors";
constexpr char COMPASS[] = "compass_badge";
} // namespace

const std::vector<Camp::Sailor> Camp::crew{{"navigator", "scout1", 3150},
                                           {"rower", "scout4", 3300},
                                           {"boat_safety", "scout2", 3225},
                                           {"cook", "scout5", 3375}};

void Camp::loaded() {
    FutureScene::loaded();
    morris_ = character(MORRIS);
    setUpFriend(MORRIS, TEACHER_BADGE, "tm");
    for (const Sailor& sailor : crew)
        if (stored(FOUND + sailor.skill)) character(sailor.scout).put({sailor.seat, notGiven});
    for (const std::string id : {"scout1", "scout2", "scout3", "scout4", "scout5"}) {
        homes_[id] = character(id).x();
        character(id).onReached(this, &Camp::talkToScout, id);
    }
    task(FIND_SAILORS, FOUND_ALL_SAILORS, &Camp::findCrew);
    alertAfter(FOUND_ALL_SAILORS);

    on("open_compass", &Camp::showCompass);
    if (PlatformUtils::onTouchDevice()) { // A finger must not cover the letters.
        const Thing fence = thing("L6S1_spelldrop_BGinteraction");
        fence.put({fence.x(), fence.y() - 80});
    }
}

// --- The crew

Story Camp::findCrew() {
    for (const Sailor& sailor : crew)
        if (!stored(FOUND + sailor.skill)) await(find(sailor));
    store(FOUND_ALL_SAILORS);
}

Story Camp::find(Sailor wanted) {
    await(morris_.say("find_" + wanted.skill));
    while (!stored(FOUND + wanted.skill)) {
        await(morris_.reached());
        if (!follower_) {
            await(morris_.say("find_" + wanted.skill));
            continue;
        }
        const auto locked = lockControls();
        const Character scout = std::exchange(follower_, {});
        scout.stopFollowing();
        if (scout.name() == wanted.scout) {
            store(FOUND + wanted.skill);
            scout.walkTo({wanted.seat, scout.y()});
            await(morris_.say("thanks_" + wanted.skill));
        } else {
            sendHome(scout);
            await(morris_.say("no_" + wanted.skill));
        }
    }
}

bool Camp::isAshore(const std::string& scout) const {
    return std::ranges::none_of(
        crew, [&](const Sailor& sailor) { return sailor.scout == scout && stored(FOUND + sailor.skill); });
}

// Each scout tells what he can do, and comes along. Whoever came along before goes back.
Story Camp::talkToScout(std::string id) {
    const Character scout = character(id);
    await(scout.sayCurrent());
    if (!stored(FIND_SAILORS) || stored(FOUND_ALL_SAILORS) || !isAshore(id) || follower_.name() == id) co_return;
    if (follower_) sendHome(follower_);
    follower_ = scout;
    scout.follow(player());
}

void Camp::sendHome(const Character& scout) {
    scout.stopFollowing();
    scout.walkTo({homes_[scout.name()], scout.y()});
}

// --- The badges

Story Camp::showCompass() {
    await(open<OneShotPopup>("scenes/future/camp/compass", false)->removed);
    if (!has(COMPASS)) await(character("wendy").say("sea"));
}

} // namespace game::future
