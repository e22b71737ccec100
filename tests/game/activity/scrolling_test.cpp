/*
 * Moves one entity against the edge of a box, and checks how it wraps round or turns back. The
 * fixture sets the start so that the first step already crosses the edge, and the tests then
 * compare position, velocity and scale after a counted number of steps.
 */
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/activity/hungryshark/scrollingAssetsSystem/ScrollingAsset.h"
#include "game/util/EntityUtils.h"
#include "support/game.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

// An entity that is 5 short of the right edge of its box, and moves 10 in each step.
struct Scroller : TestGame {
    explicit Scroller(ScrollingAsset::Type type) {
        spatial->setPosition({95, 50});
        asset = scroll(entity, {0, 0, 100, 100}, {300, 0}, type);
    }
    // The tiny surplus keeps rounding from leaving a frame just short of a full step.
    void steps(int count) { frames(count, 1. / 30 + 1e-9); }

    Turn turn;
    // These members are initialised from top to bottom, and the entity needs the group before it.
    Ref<Group> group = shell->groupManager()->create<Group>();
    Ref<Entity> entity = EntityUtils::createMovingEntity(group, nullptr, stage);
    Ref<Spatial> spatial = entity->get<Spatial>();
    Ref<Motion> motion = entity->get<Motion>();
    Ref<ScrollingAsset> asset;
};

} // namespace

TEST_CASE("activity: a wrapping entity keeps its overshoot unless it is repositioned") {
    for (const bool reposition : {true, false}) {
        Scroller scroller(ScrollingAsset::WRAP);
        scroller.entity->get<MotionBounds>()->reposition = reposition;
        scroller.steps(3);
        // The first step leads from 95 to 105. Keeping the overshoot makes that 5, and two more
        // steps give 25. Repositioning puts the entity at 0, and it ends at 20.
        CHECK(static_cast<double>(scroller.motion->x) == doctest::Approx(reposition ? 20 : 25));
    }
}

TEST_CASE("activity: a reversing entity turns back once, at once or after flipping over") {
    Scroller scroller(ScrollingAsset::REVERSE);
    SUBCASE("at once") { scroller.steps(4); }
    SUBCASE("after flipping") {
        scroller.asset->turnAround = true;
        scroller.steps(10);
        // The entity stands still while it flips over.
        CHECK(scroller.motion->velocity.x == 0);
        scroller.steps(10);
        CHECK(static_cast<double>(scroller.spatial->scaleX) == -1);
    }
    // Checked in both runs: the speed is the old one with its sign changed, and further steps must
    // not turn it again.
    CHECK(scroller.motion->velocity.x == -300);
}
