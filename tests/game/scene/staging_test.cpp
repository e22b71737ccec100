/*
 * Checks how the staging calls treat the player: leaving a zone, riding a vehicle, walking at a
 * given speed, and standing on or dropping through floors. Each test builds its level from hit
 * clips or a red hit area, gives the order, and plays time until the returned wait ends or a
 * position is reached.
 */
#include "game/group/CameraGroup.h"
#include "game/scene/staging.h"

#include "game/components/motion/CharacterMotionControl.h"
#include "game/util/SceneUtil.h"
#include "support/avatarLevel.h"

using namespace game;

namespace {
struct Bell : Object {
    int rings = 0;
    void ring() { ++rings; }
};
} // namespace

TEST_CASE("a zone hears the player leave, in a scene that has no other") {
    AvatarLevel level;
    level.enter(hitClip("mat", 500, 560, 100, 100));
    const auto bell = make<Bell>();
    onLeft(asZone(clip(level.scene(), level.scene()->hitContainer(), "mat")), {bell.get(), &Bell::ring});
    level.play(0.5);
    // Standing on the mat from the start must not count as leaving it.
    CHECK(bell->rings == 0);
    CHECK(level.ends(level.player().walkTo({900, level.ground})));
    CHECK(bell->rings == 1);
}

TEST_CASE("a rider goes wherever the vehicle does, and stands on his own feet again afterwards") {
    AvatarLevel level;
    level.enter(hitClip("cart", 500, 500, 100, 20));
    const Thing cart = clip(level.scene(), level.scene()->hitContainer(), "cart");
    level.ends(rideOn(level.player(), cart, {0, -20}));
    cart.put({900, 720}); // Below the scene's bounds.
    level.play(0.5);
    // The rider is held at the cart's position plus the offset, 720 - 20 = 700, with no clamping
    // to the scene's bounds.
    CHECK(level.position() == Point{900, 700});
    // Raising the cart first means that getting off leaves him in the air, so he has to fall by
    // himself.
    cart.put({900, 300});
    level.play(0.2);
    getOff(level.player());
    CHECK(level.within(3, [&] { return level.position().y == doctest::Approx(level.ground).epsilon(0.1); }));
    CHECK(level.ends(level.player().walkTo({700, level.ground})));
}

TEST_CASE("a slow walk that is replaced by another one leaves the character its usual speed") {
    AvatarLevel level;
    level.enter();
    const auto usual = level.player()->get<CharacterMotionControl>()->maxVelocityX;
    level.player().walkTo({900, level.ground}, {.speed = 100});
    level.play(0.5);
    // Starts while the first walk still holds the speed at 100. Taking that for the usual speed
    // would leave him slow after this walk ends.
    const Done second = level.player().walkTo({700, level.ground}, {.speed = 200});
    level.play(0.2);
    CHECK(level.player()->get<CharacterMotionControl>()->maxVelocityX == 200);
    CHECK(level.ends(second));
    CHECK(level.player()->get<CharacterMotionControl>()->maxVelocityX == usual);
}

TEST_CASE("a clip floor carries the player while the camera looks elsewhere") {
    AvatarLevel level;
    level.enter(hitClip("platform1", 500, 300, 600, 20));
    level.player().put({500, 250});
    level.play(1);
    const double height = level.position().y;
    REQUIRE(height < 320);
    SceneUtil::setCameraPoint(level.scene(), 1900, 400);
    level.play(2);
    CHECK(level.position().y == height);
    CHECK(level.ends(level.player().walkTo({300, height})));
    CHECK(level.position().y == doctest::Approx(height));
}

TEST_CASE("what stands in front of thick ground is reached from above, and what lies under a ledge from below") {
    // The ground starts at 400. At 190 thick it reaches 590 and the target at 570 lies in front of
    // it; at 30 it ends at 430, far above the target.
    for (const double thickness : {190, 30}) {
        CAPTURE(thickness);
        AvatarLevel level;
        level.file("hits.xml", "<hits>" + redHit("platform", "", true) + "</hits>");
        level.enter(redArea(0, 400, 2000, thickness));
        level.player().put({500, 350});
        level.play(1);
        const double height = level.position().y;
        REQUIRE(height < 420);
        double lowest = height;
        const Done there = level.player().walkTo({800, 570}, {.dropThrough = true});
        // The comma operator records the lowest point at each poll before asking whether the walk
        // is over.
        CHECK(level.within(6, [&] { return lowest = std::max(lowest, level.position().y), there.isOver(); }));
        // On thick ground he must stay within 15 of his standing height; through the thin one he
        // must sink further.
        CHECK((lowest < height + 15) == (thickness > 100));
    }
}
