/*
 * Checks how objects move: a ball made from a clip on the stage, and a box whose art is loaded
 * from disk. Both cases advance the game by hand at 30 frames a second and compare the motion with
 * what speed, gravity and bounds call for.
 */
#include "game/creators/motion/SceneObjectCreator.h"

#include "art-compiler/writer/writer.h"
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Spatial.h"
#include "game/components/motion/Mass.h"
#include "support/disk.h"
#include "support/drawn.h"
#include "support/game.h"
#include "support/wait.h"

#include <doctest/doctest.h>

using namespace game;
using doctest::Approx;

namespace {
struct Beach {
    Turn turn;
    TestGame game;
    Ref<Group> scene = game.shell->groupManager()->create<Group>();
    Ref<Clip> layer =
        game.stage->add(drawn(R"svg(<g id="ball" transform="translate(300 100) scale(.5)"><circle r="40"/></g>)svg"));
    void steps(int count) { game.frames(count, 1. / 30); }
};
} // namespace

TEST_CASE_FIXTURE(Beach, "a ball falls, rolls as far as it moves, and bounces off its bounds") {
    const Ref<Entity> ball =
        SceneObjectCreator::create(layer->child<Clip>("ball"), scene, {.bounds = Rectangle{0, 0, 400, 600}});
    const Ref<Motion> motion = ball->get<Motion>();
    // In the clip's own units the radius of 40 is taken 2 smaller; at the scale of .5 that makes
    // 19 on the stage, hence the resting height of 600 - 19 at the end.
    CHECK(ball->get<Edge>()->unscaled == Rectangle{-38, -38, 76, 76});
    steps(1);
    CHECK(motion->x == 300);
    motion->velocity.x = 20 * std::numbers::pi; // half its circumference in a second
    // 15 frames are half a second, in which the ball moves 10π; its circumference is 40π, so that
    // is a quarter turn.
    steps(15);
    CHECK(motion->rotation == Approx(90));
    CHECK(ball->get<Spatial>()->y > 300);

    // Holds the last speed before the bounce. The bouncing frame still adds gravity, up to 1000,
    // and then keeps 0.8 of it: 900 gives 956.7 and so about -765.
    double before = 0;
    while (motion->velocity.y >= 0) before = motion->velocity.y, steps(1);
    CHECK(motion->velocity.y == Approx(-0.8 * std::min(1000., before + 1700. / 30)));
    steps(30);
    CHECK(motion->velocity.x < 0); // it comes back from the right
    steps(300);
    CHECK(ball->get<Spatial>()->y == 600 - 19); // and lies on the ground
}

TEST_CASE_FIXTURE(Beach, "a loaded box rests until its art has come, then slides") {
    const Disk disk;
    Disk::put(disk.content / "assets/box.swf",
              art::writeClip(*art::readSvg(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9">
                  <rect width="9" height="9"/></svg>)svg")));
    const auto push = [](Entity& box) { box.get<Motion>()->velocity.x = 300; };
    const Ref<Entity> box = SceneObjectCreator::createBox(
        "box", scene, {.position = Point{50, 60}, .mass = 20, .container = layer, .onLoaded = {scene.get(), push}});
    steps(20);
    CHECK(box->get<Spatial>()->position() == Point{50, 60});
    REQUIRE(waitUntil([&] { return box->has<Display>(); }));
    steps(10);
    const Ref<DisplayObject> art = box->get<Display>()->displayObject;
    // At 300 a second, ten frames without friction would make 100, from 50 to 150; the limit of
    // 120 leaves room for the sliding to slow down.
    CHECK((art->parent() == layer && art->x() > 120 && art->y() > 100 && art->rotation() == 0));
    CHECK(box->get<Mass>()->mass == 20);
}
