/*
 * Checks how bodies meet surfaces: floors, walls, slopes, lifts, rebounding and radial surfaces,
 * ladders, pads and wires. Several tests run once on a clip and once on painted art, as both have
 * to give the same result. Bodies are dropped or thrown in a HitLevel and read after some steps;
 * one at rest has its centre 20 above the surface, hence figures such as 480 over a floor at 500.
 * The frame rate tests let the same time pass in frames of different length and compare the end
 * points.
 */
#include "game/components/hit/ValidHit.h"
#include "game/creators/motion/SceneObjectCreator.h"
#include "game/data/scene/hit/HitData.h"
#include "support/level.h"

#include <doctest/doctest.h>

using namespace game;
using doctest::Approx;

namespace {
// The path goes 200 up and then 200 to the right at 90 a second, so the corner comes after about
// 2.2 seconds and the last point after about 4.4.
const std::string liftPath =
    R"(<hit id="lift"><c type="movingPlatform"><visible>liftArt</visible><velocity>90</velocity>
    <points><p><x>0</x><y>300</y></p><p><x>0</x><y>100</y></p><p><x>200</x><y>100</y></p></points></c></hit>)";
const std::string liftArt = hitClip("lift", 0, 300, 200, 40) + hitClip("liftArt", 0, 300, 200, 10);
} // namespace

TEST_CASE("nothing falls through a floor at top speed, from any height") {
    const std::pair<std::string, std::string> floors[] = {{hitClip("platform1", 0, 500, 400, 40), ""},
                                                          {hitClip("platform1", 0, 500, 400, 10), ""},
                                                          {redArea(-200, 500, 400, 4), redHit("platform", "", true)}};
    for (const auto& [art, hits] : floors) {
        CAPTURE(art);
        HitLevel level(art, hits);
        std::vector<Ref<Entity>> bodies;
        // The 34 heights, one pixel apart, cover the 33 pixels that a speed of 1000 gives in a
        // thirtieth of a second, so the bodies reach the thin floors at different points of a
        // step.
        for (double y = 0; y < 34; ++y) bodies.push_back(level.faller({0, y}, {0, 1000}));
        level.steps(30);
        for (const Ref<Entity>& body : bodies)
            CHECK(std::abs(body->get<Motion>()->y - 480) < 2); // One pixel of the hit bitmap.
    }
}

TEST_CASE("nothing passes a wall at top speed, however long it pushes") {
    const std::pair<std::string, std::string> walls[] = {{hitClip("wall1", 0, 0, 30, 200), ""},
                                                         {redArea(-15, -100, 30, 200), redHit("wall")}};
    for (const auto& [art, hits] : walls)
        for (const int side : {-1, 1}) {
            CAPTURE(art);
            HitLevel level(art, hits);
            std::vector<Ref<Entity>> bodies;
            for (double x = 200; x < 234; ++x) bodies.push_back(level.body({side * x, 0}, {-side * 1000., 0}));
            for (int step = 0; step < 60; ++step) {
                for (const Ref<Entity>& body : bodies) body->get<Motion>()->acceleration.x = -side * 1200;
                level.steps(1);
            }
            for (const Ref<Entity>& body : bodies) {
                // The wall's face is 15 from its middle, less one pixel of tolerance; multiplying
                // by side lets one check serve both sides.
                CHECK(body->get<Motion>()->x * side >= 14);
                CHECK(body->get<WallCollider>()->direction == -side);
            }
        }
}

TEST_CASE("platforms catch from above only, on their slope, and can be dropped through or refused") {
    HitLevel level(hitClip("platform1", 0, 100, 400, 40, 45) + hitClip("platform2", 0, 300, 400, 40));
    const Ref<Entity> body = level.faller({50, 250}, {0, -800});
    const Motion& motion = *body->get<Motion>();
    level.steps(8);
    CHECK(motion.y < 100);
    level.steps(40);
    // At x 50 a 45° slope through (0, 100) lies at 150, and the body stands 20 above it.
    CHECK(motion.y == Approx(130));
    CHECK(body->get<PlatformCollider>()->collisionAngleDegrees == Approx(45));

    // The test case runs afresh for each SUBCASE, so dropping and refusing both start with a body
    // on the slope and end on the lower platform, at 300 - 20.
    SUBCASE("drop-through") { body->get<PlatformCollider>()->ignoreNextHit = true; }
    SUBCASE("filter") { body->add<ValidHit>("platform1")->inverse = true; }
    level.steps(30);
    CHECK(motion.y == Approx(280));
    CHECK_FALSE(body->get<PlatformCollider>()->ignoreNextHit);
}

TEST_CASE("the bottom of the bounds is ground, with the friction of the baseGround hit") {
    HitLevel level("", "<hit id='baseGround'><c type='platform'><friction><x>500</x></friction></c></hit>");
    const Ref<Entity> body = level.faller({50, 50});
    body->add<MotionBounds>(Rectangle{0, 0, 100, 200});
    level.steps(120);
    CHECK(body->get<PlatformCollider>()->baseGround);
    CHECK(body->get<CurrentHit>()->hit->get<hit::Platform>()->friction == Point{500, 0});
}

TEST_CASE("a box rides a lift without jitter, on the same path at any frame rate") {
    std::vector<Point> ends;
    for (const int rate : {20, 60, 144}) {
        CAPTURE(rate);
        HitLevel level(liftArt, liftPath);
        const Ref<Entity> box = level.faller({0, 280}), lift = level.find("lift");
        // This half second and the 15 seconds below make 15.5 at each rate, as 310, 930 or 2232
        // frames.
        level.frames(rate / 2, 1. / rate);
        double last = 20, reversals = 0, lastChange = 0;
        for (int frame = 0; frame < rate * 15; ++frame) {
            level.frames(1, 1. / rate);
            // last starts at 20 because the box at 280 stands on a lift at 300; exchange stores
            // the new gap and hands back the old one.
            const double gap = lift->get<Spatial>()->y - box->get<Spatial>()->y,
                         change = gap - std::exchange(last, gap);
            REQUIRE(box->get<PlatformCollider>()->isHit);
            REQUIRE(std::abs(gap - 20) <= 3.01);
            // Two changes of opposite sign in a row make a negative product and count as a
            // reversal; changes up to 1e-6 are taken for rounding and passed over.
            if (std::abs(change) > 1e-6) reversals += change * std::exchange(lastChange, change) < 0;
        }
        CHECK(reversals <= 12); // The gap changes only at the corners of the path.
        // By rounding, the summed frames may fall just short of a whole step; the extra 0.01
        // carries each rate past the same boundary.
        level.frames(1, 0.01);
        ends.push_back({box->get<Motion>()->x, box->get<Motion>()->y});
        CHECK(level.find("liftArt")->get<Spatial>()->y == Approx(lift->get<Spatial>()->y).epsilon(0.05));
    }
    for (const Point end : ends) CHECK((end - ends[0]).length() < 1e-6);
}

TEST_CASE("nobody leaves the ground while running down a painted slope") {
    HitLevel level("<g id='bitmapHits'><path fill='#f00' d='M0 100H200L2200 1100H2400V1300H0z'/></g>",
                   redHit("platform", "", true));
    const Ref<Entity> runner = level.faller({100, 60});
    level.steps(20);
    for (int step = 0; step < 60; ++step) {
        runner->get<Motion>()->velocity.x = 800;
        level.steps(1);
        CHECK(runner->get<PlatformCollider>()->isHit);
    }
    // The slope drops 1 in 2, so a centre below 700, with the feet at 720, means that the runner
    // got beyond x 1440 and did not merely stand on the ground.
    CHECK(runner->get<Motion>()->y > 700);
}

TEST_CASE("a thin lift that a tween raises keeps its rider") {
    HitLevel level(hitClip("platform1", 0, 900, 200, 16));
    const Ref<Entity> rider = level.faller({0, 850}), lift = level.find("platform1");
    lift->get<Display>()->isStatic = false;
    level.steps(20);
    for (int step = 0; step < 30; ++step) {
        // A rise of 25 exceeds the thickness of 16, so the whole clip can jump past the rider's
        // feet within a step.
        lift->get<Spatial>()->y -= 25;
        level.steps(1);
        CHECK(rider->get<PlatformCollider>()->isHit);
    }
    level.steps(2);
    CHECK(rider->get<Motion>()->y == Approx(lift->get<Spatial>()->y - 20));
}

TEST_CASE("a fall over a pad, under a ceiling and into water takes the same path at any frame rate") {
    const std::string art = hitClip("bounce1", 100, 300, 100, 20) + hitClip("ceiling1", 200, 100, 300, 20) +
                            "<g id='water1' transform='translate(200 400)'><rect width='900' height='400'/></g>";
    std::vector<Point> ends;
    for (const int rate : {20, 60, 144}) {
        HitLevel level(art);
        const Ref<Entity> body = level.faller({0, 150}, {200, 0});
        body->get<WaterCollider>()->ignoreSplash = true;
        level.frames(rate * 4, 1. / rate);
        level.frames(1, 0.01);
        CHECK(body->get<WaterCollider>()->isHit);
        ends.push_back({body->get<Motion>()->x, body->get<Motion>()->y});
    }
    for (const Point end : ends) CHECK((end - ends[0]).length() < 1e-6);
}

TEST_CASE("a path that does not loop signals its points and stops at the last") {
    HitLevel level(liftArt, liftPath);
    MovingHitData& path = *level.find("lift")->get<MovingHitData>();
    path.loop = false;
    const Done point, end;
    point.finishOn(path.reachedPoint);
    end.finishOn(path.reachedFinalPoint);
    level.steps(100);
    CHECK(point.isOver());
    CHECK_FALSE(end.isOver());
    level.steps(60);
    CHECK(end.isOver());
    CHECK(level.find("lift")->get<Spatial>()->position() == Point{200, 100});
}

TEST_CASE("a ball rebounds with its restitution, and comes to rest on the surface") {
    const std::pair<std::string, std::string> floors[] = {
        {redArea(-200, 300, 400, 60), redHit("platformRebound", "", true)},
        {hitClip("floor", 0, 300, 400, 60), "<hit id='floor'><c type='platformRebound'/></hit>"}};
    for (const auto& [art, hits] : floors) {
        CAPTURE(art);
        HitLevel level(art + hitClip("ball", 0, 100, 44, 44), hits);
        const Ref<Entity> ball = SceneObjectCreator::createCircle(level.layer->child<Clip>("ball"), level.scene);
        const Motion& motion = *ball->get<Motion>();
        while (motion.velocity.y >= 0) level.steps(1);
        // The loop ends in the step of the impact, while totalVelocity still holds the speed of
        // the fall: 400 down becomes 280 up.
        CHECK(motion.velocity.y == Approx(-0.7 * motion.totalVelocity.y));
        level.steps(200);
        CHECK(motion.velocity == Point{});
        CHECK(std::abs(motion.y - 280) < 2);
        CHECK(motion.friction.x == 200);
    }
}

TEST_CASE("a ball that hits a sloped rebound clip is put on the slope") {
    HitLevel level(hitClip("floor", 0, 300, 800, 60, 30) + hitClip("ball", 200, 300, 44, 44),
                   "<hit id='floor'><c type='platformRebound'/></hit>");
    const Ref<Entity> ball = SceneObjectCreator::create(level.layer->child<Clip>("ball"), level.scene);
    const Motion& motion = *ball->get<Motion>();
    // Only the slope can give this ball a sideways speed, so the loop ends at the impact; the
    // limit of 30 keeps a miss from running on.
    for (int step = 0; step < 30 && motion.velocity.x == 0; ++step) level.steps(1);
    CHECK(motion.velocity.x > 0);
    // Turned back by 30° around the clip's origin, the surface is level, and y gives the ball's
    // distance from it, 20 above.
    CHECK(Matrix::turned(-30).apply(Point{motion.x, motion.y - 300}).y == Approx(-20));
}

TEST_CASE("radial surfaces keep the tangential speed and halve the normal one") {
    const std::pair<std::string, std::string> surfaces[] = {{redArea(-500, 100, 1000, 40), redHit("radial")},
                                                            {hitClip("radial1", 0, 120, 1000, 40), ""}};
    for (const auto& [art, hits] : surfaces) {
        CAPTURE(art);
        HitLevel level(art, hits);
        const Ref<Entity> ball = level.body({0, 0}, {100, 300});
        level.steps(15);
        CHECK(std::abs(ball->get<Motion>()->velocity.x - 100) < 35); // A painted slope is measured in steps of 7.5°.
        CHECK(std::abs(ball->get<Motion>()->velocity.y + 150) < 15);
    }
}

TEST_CASE("a ladder centres a climber once, and lets it through a ceiling") {
    HitLevel level(hitClip("climb1", 0, 0, 60, 600) + hitClip("ceiling1", 0, 0, 600, 20));
    const Ref<Entity> climber = level.body({20, 100}, {0, -300}), jumper = level.body({100, 100}, {0, -300});
    level.steps(1);
    CHECK(climber->get<Motion>()->x == 0);
    // A second centring would pull the climber back to 0; at 15 a second it drifts to 10 instead.
    climber->get<Motion>()->velocity.x = 15;
    level.steps(20);
    CHECK(climber->get<Motion>()->x == Approx(10));
    CHECK(climber->get<Motion>()->y < -100);
    // The ladder spans x -30 to 30, so the jumper at 100 gets no help from it and stops under the
    // ceiling that the climber has passed.
    CHECK(jumper->get<Motion>()->y > 10);
    CHECK(jumper->get<Motion>()->velocity.y == 0);
}

TEST_CASE("a pad throws only what falls faster than 100") {
    HitLevel level(redArea(-99, 30, 198, 20), redHit("bounce", "<velocity><x>300</x><y>-600</y></velocity>", true));
    const Ref<Entity> slow = level.body({0, 0}, {10, 100}), fast = level.body({0, 0}, {10, 101});
    level.steps(3);
    CHECK(slow->get<Motion>()->velocity == Point{10, 100});
    // The pad's x is added, 10 + 300 = 310, but its y replaces the speed of the fall.
    CHECK(fast->get<Motion>()->velocity == Point{310, -600});
}

TEST_CASE("a wire dips under its rider, throws it back and snaps straight") {
    HitLevel level("<g id='rope' transform='translate(0 200)'><g id='line'/>" + hitClip("sock", -60, 0, 5, 5) + "</g>",
                   "<hit id='rope'><c type='wireBounce'><hitChild>line</hitChild><radius>120</radius></c></hit>");
    const Ref<Entity> body = level.faller({0, 50});
    const Ref<Clip> sock = level.layer->child<Clip>("rope.sock");
    // Steps until the wire has caught or released the body, as asked, and returns the lowest point
    // that the sock reached on the way. It gives up after 60 steps, so a wire that does neither
    // fails the checks instead of hanging the test.
    const auto stepUntilRiding = [&](bool riding) {
        double dip = 0;
        for (int step = 0; step < 60 && body->get<BounceWireCollider>()->colliding != riding; ++step) {
            level.steps(1);
            dip = std::max(dip, sock->y());
        }
        return dip;
    };
    stepUntilRiding(true);
    CHECK(body->get<PlatformCollider>()->isHit);
    CHECK(stepUntilRiding(false) > 20);
    CHECK(body->get<Motion>()->velocity.y < -400);
    // The sock must be back at exactly 0 on release, with no swing left over.
    CHECK(sock->y() == 0);
}
