/*
 * Checks that waves move what is drawn, while the entity's own position stays the base they swing
 * around. Bay holds a boat at 300, 200, with its Spatial as place and its drawn object as art. A
 * case adds waves, runs frames and compares the two. The first frame shows phase 0, so after n
 * frames a wave is n - 1 steps along.
 */
#include "engine/components/Display.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "support/game.h"

#include <cmath>
#include <doctest/doctest.h>

using namespace game;
using doctest::Approx;

namespace {
struct Bay {
    Turn turn;
    TestGame game;
    Ref<Group> scene = game.shell->groupManager()->create<Group>();
    Ref<Entity> boat = EntityUtils::createSpatialEntity(scene);
    Ref<Spatial> place = boat->get<Spatial>();
    Ref<DisplayObject> art = boat->get<Display>()->displayObject;
    Bay() { place->setPosition({300, 200}); }
};
} // namespace

TEST_CASE_FIXTURE(Bay, "a boat bobs around its place, wherever that moves") {
    const Ref<WaveMotion> waves = MotionUtils::addWaveMotion(boat, {.property = "y", .magnitude = 10, .rate = 0.05});
    MotionUtils::addWaveMotion(boat, {.property = "rotation", .magnitude = 3, .rate = 2, .useTime = true});
    game.frames(1);
    CHECK((art->y() == 200 && art->rotation() == 0));
    game.frames(30);
    // 30 steps of 0.05 make 1.5. The rotation's rate is per second because of useTime, so 2 * 0.5
    // makes 1.
    CHECK(art->y() == Approx(200 + 10 * std::sin(1.5)));
    CHECK(art->rotation() == Approx(3 * std::sin(1))); // after half a second
    place->y = 100;
    game.frames(1);
    CHECK(art->y() == Approx(100 + 10 * std::sin(1.55)));

    boat->sleeping = true;
    game.frames(10);
    boat->sleeping = false;
    game.frames(1);
    // The ten frames asleep leave the phase alone; only the one after waking takes it from 1.55 to
    // 1.6.
    CHECK(art->y() == Approx(100 + 10 * std::sin(1.6)));

    waves->dataForProperty("y")->magnitude = 0;
    game.frames(1);
    CHECK((art->y() == 100 && place->y == 100));
    CHECK_FALSE(waves->dataForProperty("x"));
}

TEST_CASE_FIXTURE(Bay, "it comes to rest at its normal value") {
    const Ref<WaveMotion> waves =
        MotionUtils::addWaveMotion(boat, {.property = "x", .magnitude = 1, .rate = 0.1, .normalValue = 0});
    game.frames(10);
    waves->subside = true;
    game.frames(10);
    // Subsiding waits until the wave comes through its normal value. The phase is 1.9 here, and
    // the sine is back at 0 only past 3.14, which the next 20 frames cover.
    CHECK(boat->has<WaveMotion>());
    game.frames(20);
    CHECK((!boat->has<WaveMotion>() && art->x() == 300));
}

TEST_CASE_FIXTURE(Bay, "without a SpatialAddition the position drifts by the sum of the waves") {
    MotionUtils::addWaveMotion(boat, {.property = "x", .magnitude = 1, .rate = 0.5, .type = std::cos});
    boat->remove<SpatialAddition>();
    game.frames(3);
    // With no SpatialAddition to hold the offset, each frame adds its wave to the position itself,
    // so cos(0), cos(0.5) and cos(1) pile up.
    CHECK(place->x == Approx(300 + 1 + std::cos(0.5) + std::cos(1)));
}
