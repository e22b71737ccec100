#include "game/scenes/tropical/myBodyInt/MyBodyInt.h"

#include "engine/ShellApi.h"
#include "engine/components/Motion.h"
#include "game/components/input/Input.h"
#include "game/data/profile/ProfileData.h"
#include "game/data/scene/SceneData.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/scene/afterwards.h"
#include "game/scene/staging.h"
#include "game/scene/stars.h"
#include "game/scenes/tropical/myBodyExt/MyBodyExt.h"
#include "game/scenes/tropical/myBodyInt/explorers.h"
#include "game/util/MotionUtils.h"
#include "game/util/SceneUtil.h"

namespace game::tropical {

// Whoever comes back, from outside or another day, begins on the floor on which he goes on.
void MyBodyInt::load() {
    constexpr std::array<Point, 4> floorAfter{{{2560, 785}, {3240, 785}, {3780, 360}, {4680, 600}}};
    if (const Ref<ProfileData> profile = shellApi->currentProfile(); profile && !stored(EXPLORED_RUINES))
        for (int challenge = 1; challenge <= std::ssize(floorAfter) && stored(passedChallenge(challenge));
             ++challenge) {
            profile->lastX = floorAfter[challenge - 1].x;
            profile->lastY = floorAfter[challenge - 1].y;
        }
    TropicalScene::load();
}

void MyBodyInt::loaded() {
    TropicalScene::loaded();
    stopSortingByDepth();
    setupFoodCard("item216", PIZZA_CARD);
    passThrough(player(), {"safetyNet"}); // It holds the others when the floor has gone.
    landing_ = landOutside();
    stopAtGaps();

    sand_ = clip("time.timerMc.sand");
    setUpCodes();
    if (stored(EXPLORED_RUINES)) {
        clip("challenge2").put({notGiven, secondFloorY});
        remove(clip("jewel"));
        for (const Explorer& explorer : explorers) remove(character(explorer.id));
        return;
    }
    if (stored(passedChallenge(1))) waitOnSecondFloor();
    else meetGuardians();
    completeRuins();
}

Story MyBodyInt::landOutside() {
    await(player().passes({.below = sceneData->cameraLimits->bottom()}));
    store(MyBodyExt::FELL_OUT_OF_RUINS);
    await(goTo<MyBodyExt>({.x = 2468, .y = 1368, .direction = "left"}));
}

// Whoever walks or runs stops at the end of a floor, and sees where the next one is. Only a jump leads on, or a step
// down onto the ferry when it is there.
Story MyBodyInt::stopAtGaps() {
    struct Floor {
        const char* id;
        bool endsLeft, endsRight;
    };
    constexpr std::array floors{Floor{"plat1", false, true}, Floor{"plat2", true, true}, Floor{"plat3", false, true},
                                Floor{"plat4", true, true}, Floor{"endPlat", true, false}};
    constexpr double ferryLeaves = 5080, ferryLands = 5380, ferryReach = 75;
    const Thing ferry = thing("challenge4Platform");
    while (true) {
        await(Done::nextFrame());
        if (standsOn(player(), ferry))
            stopAt(ferry.x() - ferryReach, ferry.x() < ferryLands ? ferry.x() + ferryReach : INFINITY);
        const bool ferryIsThere = stored(passedChallenge(4)) && ferry.x() < ferryLeaves;
        for (const Floor& floor : floors) {
            const Thing ground = thing(floor.id);
            if (!standsOn(player(), ground)) continue;
            constexpr double lastStep = 35;
            const bool stepsDown = ferryIsThere && floor.id == std::string_view("plat4");
            stopAt(floor.endsLeft ? ground.x() + lastStep : -INFINITY,
                   floor.endsRight && !stepsDown ? ground.x() + ground.width() - lastStep : INFINITY);
        }
    }
}

// Stops a player who is about to walk out of that range.
void MyBodyInt::stopAt(double left, double right) {
    if (SceneUtil::getInput(this)->lockInput) return; // A story leads him.
    Motion& steps = *player()->get<Motion>();
    const double x = player().x();
    if (!(x < left && steps.velocity.x < 0) && !(x > right && steps.velocity.x > 0)) return;
    steps.zeroMotion(Motion::X);
    player().put({std::clamp(x, left, right), notGiven});
    if (sawGap_ || !TalkingEntityUtils::interruptOthers(*player().operator->())) return;
    sawGap_ = true;
    player().say("gap");
}

void MyBodyInt::fall(const Thing& thing, Point velocity, double rotationVelocity) {
    Motion& motion = *thing->getOrAdd<Motion>();
    motion.velocity = velocity;
    motion.acceleration = {0, MotionUtils::GRAVITY};
    motion.friction = {};
    motion.rotationVelocity = rotationVelocity;
}

// --- the end

Story MyBodyInt::completeRuins() {
    await(thing("endPlat").touched());
    store(EXPLORED_RUINES);
    winStar(*this, false, 3); // Grandad has it only here, and soon walks off.
    const auto locked = lockControls();
    hush(); // He may have said that there is no floor.
    player().walkTo({5590, 810}, {.face = Facing::Right, .minTargetDelta = Point{10, 40}}); // Makes room.
    const Thing ferry = thing("challenge4Platform");
    for (const Explorer& explorer : explorers) {
        const Character companion = character(explorer.id);
        companion.standAt(ferry);
        companion.walkPath({{5550, 555}, {explorer.endsAt, 850}});
    }
    await(wait(2));
    remove(clip("jewel"));
    await(showKey());
    character("grandad").say(EXPLORED_RUINES);
    await(spoken(*this, character("grandad"))); // "Now go out!"
    for (const Explorer& explorer : explorers) walkOff(character(explorer.id), door("door2"));
}

} // namespace game::tropical
