/*
 * Runs the motion and render systems in a bare engine and checks the numbers they leave in Motion,
 * Spatial and the display objects. World registers both systems with their priorities and shares
 * one group among its entities; a test changes components, calls step and reads the result. A last
 * test covers the sign rule of Spatial::setScale without an engine.
 */
#include "engine/components/Display.h"
#include "engine/systems/MotionSystem.h"
#include "engine/systems/RenderSystem.h"
#include "platform/display/Shape.h"

#include <doctest/doctest.h>

using namespace engine;
using doctest::Approx;

namespace {

struct World {
    Ref<Engine> engine = make<Engine>();
    Ref<Container> stage = make<Container>();
    Ref<GroupBase> group = make<GroupBase>();
    World() {
        engine->addSystem(make<MotionSystem>(), SystemPriorities::move);
        engine->addSystem(make<RenderSystem>(), SystemPriorities::render);
    }
    Ref<Entity> moving(double x = 0) {
        auto entity = make<Entity>();
        entity->add<Spatial>(x, 0);
        entity->add<Motion>();
        entity->group = group;
        engine->addEntity(entity);
        return entity;
    }
    void step(int times = 1) {
        // The tiny excess keeps rounding from leaving an update just short of 1/30, the step on
        // which the expected values rest.
        for (int i = 0; i < times; ++i) engine->update(1. / 30 + 1e-9);
    }
};

Ref<Container> box(double width, double height) {
    auto object = make<Container>();
    object->drawing().beginFill(0xFF0000);
    object->drawing().rectangle(0, 0, width, height);
    object->drawing().endFill();
    return object;
}

} // namespace

TEST_CASE("the motion step: speeds, bounds, friction, carriers") {
    World world;
    auto entity = world.moving();
    Ref<Motion> motion = entity->get<Motion>();

    SUBCASE("from rest") {
        motion->acceleration = {100, 0};
        world.step();
        // The first step adds half of 100 / 30 to the speed, the second the whole 10 / 3. The
        // position then moves by the new speed: 5/3 / 30 = 1/18, later 5 / 30 = 1/6.
        CHECK(motion->velocity.x == Approx(5. / 3));
        CHECK(motion->x == Approx(1. / 18));
        world.step();
        CHECK(motion->velocity.x == Approx(5));
        CHECK(motion->x - motion->previousX == Approx(1. / 6));
    }
    SUBCASE("the most counts always, the least only without a push") {
        motion->velocity = {1000, 20};
        motion->maxVelocity.x = 400;
        motion->minVelocity.y = 30;
        world.step();
        // Without acceleration a speed of 20 is below the least of 30 and drops to 0; with a
        // slight push, as below, it may stay under 30.
        CHECK(motion->velocity == Point{400, 0});
        motion->velocity.y = 20;
        motion->acceleration.y = 1;
        world.step();
        CHECK(motion->velocity.y > 20);
    }
    SUBCASE("even friction keeps the direction") {
        motion->velocity = {3, 4};
        motion->friction = {10, 10};
        world.step();
        // Friction shortens the speed as a whole: 5 loses 10 / 30 and keeps 14/15 of its length,
        // so 3 becomes 2.8. Taken from the axes separately it would bend the path.
        CHECK(motion->velocity.x == Approx(2.8));
        CHECK(motion->velocity.y == Approx(56. / 15));
    }
    SUBCASE("a carrier moves it for one step") {
        motion->parentVelocity.x = 50;
        world.step();
        CHECK(motion->totalVelocity.x == 50);
        CHECK(motion->velocity.x == 0);
        CHECK(motion->x == Approx(50. / 30));
        // parentVelocity was used up by the first step, so a carrier has to write it again for
        // each step it moves something.
        world.step();
        CHECK(motion->x == Approx(50. / 30));
    }
    SUBCASE("turning rests once friction has the better of it") {
        motion->rotationAcceleration = 5;
        motion->rotationFriction = 10;
        motion->rotation.value = 0;
        world.step(3);
        CHECK(motion->rotationVelocity == 0);
        CHECK(motion->rotation == 0);
        motion->rotationFriction = 0;
        world.step(3);
        // Having come to rest, the rotation ignores its acceleration even without friction;
        // writing rotationVelocity wakes it.
        CHECK(motion->rotation == 0); // until somebody writes again
        motion->rotationVelocity = 30;
        world.step();
        // 30 / 30 alone would be exactly 1, so the acceleration must count in this step too.
        CHECK(motion->rotation > 1);
    }
    SUBCASE("who writes the Spatial wins") {
        motion->velocity.x = 30;
        entity->get<Spatial>()->x = 500;
        world.step();
        CHECK(motion->x == Approx(501));
        // The Spatial still holds 500 after the step. The next step must not take that for a new
        // write, or the Motion would fall back to 501.
        CHECK(entity->get<Spatial>()->x == 500);
        world.step();
        CHECK(motion->x == Approx(502));
    }
}

TEST_CASE("an entity's art goes where its Spatial is, with its layers on top") {
    World world;
    auto art = box(20, 10);
    art->setPosition({7, 8});
    world.stage->add(art.get());
    auto entity = make<Entity>();
    entity->group = world.group;
    auto* display = entity->add<Display>(art.get());
    auto* spatial = entity->add<Spatial>();
    world.engine->addEntity(entity);
    // The Spatial was added without values and takes its place and size from the art when the
    // entity joins the engine.
    CHECK(spatial->x == 7);
    CHECK(spatial->width == 20);
    CHECK(display->container == world.stage);

    spatial->rotation = 190;
    spatial->setScale(2);
    world.step();
    CHECK(art->rotation() == Approx(-170));
    CHECK(art->scaleY() == 2);

    entity->add<SpatialOffset>(100, 0);
    entity->add<SpatialAddition>(10, 5);
    // The turn is undone first, because the width of turned art is that of its bounding box and
    // would not be 60.
    spatial->rotation = 0;
    spatial->width = 60;
    world.step();
    // Offset and addition are summed onto the Spatial for display: 7 + 100 + 10 and 8 + 0 + 5.
    CHECK(art->position() == Point{117, 13});
    CHECK(art->width() == Approx(60));
    CHECK(spatial->scaleX == Approx(3));

    SUBCASE("asleep it is hidden, paused it stays") {
        entity->sleeping = true;
        world.step();
        CHECK(!art->visible());
        entity->sleeping = false;
        world.step();
        CHECK(art->visible());
        // Sleep that comes with a pause must not hide the art, unlike the plain sleep above.
        entity->managedSleep = entity->sleeping = entity->paused = true;
        world.step();
        CHECK(art->visible());
    }
    SUBCASE("it leaves the tree with its entity") {
        world.engine->removeEntity(entity);
        CHECK(!art->parent());
    }
}

TEST_CASE("setting a scale preserves mirroring") {
    struct Case {
        double before, written, after;
    };
    // The written number replaces the size of the old scale and keeps its sign, so -1 becomes -2.
    // Even -0. counts as mirrored, while NaN does not.
    for (Case c : {Case{-1, 2, -2}, {0, 2, 2}, {-0., 2, -2}, {notGiven, 2, 2}, {1, 3, 3}}) {
        auto spatial = make<Spatial>();
        spatial->scaleX = c.before;
        spatial->setScale(c.written);
        CHECK(spatial->scaleX == c.after);
        CHECK(spatial->scaleY == c.written);
    }
}
