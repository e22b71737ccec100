/*
 * Checks how positions become what is seen: motion in fixed steps, smoothing between them,
 * following a target, and edges that scale with the art. The Field fixture puts one entity through
 * motion, following, smoothing, rendering and edge systems in that order of priorities. Each test
 * changes components, calls frame() with a chosen time and reads either the logical place or the
 * place of the art. The two may differ, because smoothing changes what is shown and not where the
 * thing is.
 */
#include "game/systems/motion/EdgeSystem.h"
#include "game/systems/motion/FollowTargetSystem.h"
#include "game/systems/motion/PositionSmoothingSystem.h"

#include "engine/systems/MotionSystem.h"
#include "engine/systems/RenderSystem.h"
#include "platform/display/Clip.h"

#include <doctest/doctest.h>

using namespace game;
using doctest::Approx;

namespace {

struct Field : Object {
    Ref<Engine> engine = make<Engine>();
    Ref<Clip> art = make<Clip>();
    Ref<Entity> entity = make<Entity>();
    Spatial* spatial = entity->add<Spatial>(100., 0.);
    int reached = 0;

    Field() {
        entity->add<Display>(art.get());
        engine->addSystem(make<MotionSystem>(), SystemPriorities::move);
        engine->addSystem(make<FollowTargetSystem>(), SystemPriorities::move);
        engine->addSystem(make<PositionSmoothingSystem>(), SystemPriorities::preRender);
        engine->addSystem(make<RenderSystem>(), SystemPriorities::render);
        engine->addSystem(make<EdgeSystem>(), SystemPriorities::postRender);
        engine->addEntity(entity);
    }
    void frame(double time = 1. / 60) { engine->update(time); }
    void arrived() { ++reached; }
};

} // namespace

TEST_CASE("a moving thing glides between its motion steps") {
    Turn turn;
    Ref<Field> field = make<Field>();
    Motion* motion = field->entity->add<Motion>();
    motion->velocity.x = 300;
    const double step = 1. / 30;
    // One and a half steps pass. The whole one moves x by 300 / 30 = 10 to 110, and the half left
    // over shows the art midway between 100 and 110.
    field->frame(step * 1.5);
    CHECK(motion->x == Approx(110));
    CHECK(field->art->x() == Approx(105));

    SUBCASE("a jump does not slide") {
        field->spatial->x = 500;
        // A quarter is added to the half left over, so no step is completed, and the art still has
        // to jump at once.
        field->frame(step / 4);
        CHECK(field->art->x() == 500);
        field->frame(step * 0.75);
        // The leftover 0.75 and this 0.75 make 1.5 steps: x goes to 510, and the art is again
        // halfway, at 505.
        CHECK(field->art->x() == Approx(505));
    }
    SUBCASE("it lands exactly where it stops") {
        motion->velocity.x = 0;
        field->frame(step);
        CHECK(field->art->x() == motion->x);
    }
    SUBCASE("without smoothing it is shown where it is, and a jump between two steps counts too") {
        motion->smoothPosition = false;
        // Far too short for another step, so the art can reach 110 only because smoothing is off.
        field->frame(0.001);
        CHECK(field->art->x() == Approx(110));
        field->spatial->x = 500;
        field->frame(0.001);
        CHECK(field->art->x() == 500);
    }
    SUBCASE("the path is the same at any frame rate") {
        Ref<Field> slow = make<Field>();
        slow->entity->add<Motion>()->velocity.x = 300;
        slow->frame(step * 1.5);
        // Both fields run for 1.05 seconds in all, which is 31.5 steps. The end lies in the middle
        // of a step, where rounding can't change the number of steps taken.
        for (int i = 0; i < 20; ++i) slow->frame(1. / 20);
        for (int i = 0; i < 60; ++i) field->frame();
        CHECK(slow->art->x() == Approx(field->art->x()));
    }
}

TEST_CASE("following") {
    Turn turn;
    Ref<Field> field = make<Field>();
    Ref<Spatial> target = make<Spatial>(990., 40.);
    Spatial& own = *field->spatial;
    FollowTarget* follow = field->entity->add<FollowTarget>(target.get());
    follow->reachSignal.add(field.get(), &Field::arrived);
    field->frame();
    CHECK(own.position() == Point{990, 40});

    SUBCASE("an offset is kept inside the bounds, the bare place is not") {
        // With the edge reaching 20 to the right and 60 up, the bounds allow x up to 980 and y
        // from 60. The place (990, 40) breaks both, yet stays until an offset is set; a zero
        // offset is enough.
        field->entity->add<MotionBounds>(Rectangle{0, 0, 1000, 500});
        field->entity->add<Edge>(-20, -60, 40, 60);
        field->frame();
        CHECK(own.x == 990);
        follow->offset = Point{};
        field->frame();
        CHECK(own.position() == Point{980, 60});
    }
    SUBCASE("the offset changes sides with the target, or turns with it") {
        follow->offset = Point{50, 0};
        follow->allowXFlip = true;
        target->scaleX = 1;
        field->frame();
        // The offset is taken off for a target with positive scaleX, 990 - 50, and added for a
        // mirrored one, 990 + 50.
        CHECK(own.x == 940);
        target->scaleX = -1;
        field->frame();
        CHECK(own.x == 1040);
        follow->accountForRotation = true;
        // Turned by 90 degrees the offset (50, 0) becomes (0, 50), so the place is (990, 40 + 50).
        target->rotation = 90;
        field->frame();
        CHECK(own.x == Approx(990));
        CHECK(own.y == Approx(90));
    }
    SUBCASE("easing tells once when it is there on both axes") {
        follow->rate = 0.5;
        target->x = 1000;
        target->y = 540;
        field->frame();
        CHECK(own.position() == Point{995, 290});
        // After seven halvings 10 has shrunk to 0.08 and x snaps to its target, while 500 is still
        // 3.9 away on y. The signal waits for the slower axis.
        for (int i = 0; i < 6; ++i) field->frame();
        CHECK(own.x == 1000);
        CHECK(field->reached == 0);
        for (int i = 0; i < 6; ++i) field->frame();
        CHECK(own.y == 540);
        CHECK(field->reached == 1);
    }
    SUBCASE("only what it is told to") {
        follow->y = false;
        follow->rotation = true;
        follow->rotationOffSet = 45;
        target->rotation = 10;
        target->y = 99;
        field->frame();
        CHECK((own.y == 40 && own.rotation == 10));
        follow->offset = Point{};
        field->frame();
        // The rotation offset counts only once an offset is set, even a zero one: 10 alone before,
        // 10 + 45 now.
        CHECK(own.rotation == 55);
    }
}

TEST_CASE("an edge is scaled and mirrored with the art") {
    Turn turn;
    struct Case {
        double x, y;
        Rectangle edge;
    };
    // In the second row x runs from -10 to 30, and mirrored from -30 to 10. The left side becomes
    // -30 and the width stays positive. On y, -60 to 40 doubles to -120 to 80.
    for (const auto& [x, y, edge] :
         {Case{1, 1, {-10, -60, 40, 100}}, {-1, 2, {-30, -120, 40, 200}}, {-0.5, -1, {-15, -40, 20, 100}}}) {
        Ref<Field> field = make<Field>();
        field->spatial->scaleX = x;
        field->spatial->scaleY = y;
        Edge* own = field->entity->add<Edge>(-10, -60, 40, 100);
        field->frame();
        CHECK(own->rectangle == edge);
        own->setScale(notGiven);
        CHECK(own->rectangle == edge);
    }
}
