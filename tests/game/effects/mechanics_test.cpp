/*
 * Tests small systems for motion, timers and drawing one at a time. Most tests put the components
 * on an entity from thingAt, add the system under test to the room's group, run frames, and
 * compare the result with a value worked out by hand. Several pass their own length of a frame,
 * since the expected numbers depend on it. The last test needs no frames and calls the records
 * directly.
 */
#include "EffectsRoom.h"
#include "game/components/motion/Looper.h"
#include "game/components/motion/MotionWrap.h"
#include "game/data/motion/SpringParser.h"
#include "game/systems/drawSystem/DrawSystem.h"
#include "game/systems/motion/BounceWanderSystem.h"
#include "game/systems/motion/DraftSystem.h"
#include "game/systems/motion/RadiusToTargetSystem.h"
#include "game/systems/motion/RotateToTargetSystem.h"
#include "game/systems/motion/RotateToVelocitySystem.h"
#include "game/systems/motion/SpringSystem.h"
#include "game/systems/motion/StretchSquashSystem.h"
#include "game/systems/timerSystem/clocks.h"
#include "game/util/MotionUtils.h"
#include "platform/data/Xml.h"

using namespace game;
using doctest::Approx;

TEST_CASE("a spring swings alike at 30 and 60 frames a second, and comes to rest") {
    const SpringSet set = SpringParser::parseSet(
        Xml::read("<springSet><springData><part>head</part><spring>0.5</spring><damp>0.55</damp><offsetX>-4.5</offsetX>"
                  "<rotateRatio>0</rotateRatio><rotateByVelocity>true</rotateByVelocity></springData></springSet>"));
    std::vector<double> paths[2];
    // Both rounds cover a thirtieth of a second for each recorded value: two frames of 1/60, or
    // one frame of 2/60. That is why the two paths can be compared value by value.
    for (const int stepsPerFrame : {1, 2}) {
        EffectsRoom room;
        room.group->addSystem<SpringSystem>();
        const Ref<Spatial> leader = room.thingAt({4, 0})->get<Spatial>();
        const Ref<Entity> head = room.thingAt({50, 50});
        const auto spring = make<Spring>(leader.get());
        spring->applyData(set.springs.at(0));
        head->add(spring);
        // Adding the spring puts the head at its resting place at once, before any frame has run.
        // The offset gives 4 - 4.5 = -0.5, which is taken as 0.
        CHECK(head->get<Spatial>()->position() == Point{0, 0});
        leader->x = 104;
        for (int i = 0; i < 15; ++i) {
            // The tiny extra time keeps rounding from leaving a frame just short of a full step.
            room.frames(2 / stepsPerFrame, stepsPerFrame / 60. + 1e-9);
            paths[stepsPerFrame - 1].push_back(head->get<Spatial>()->x);
        }
    }
    CHECK(paths[0] == paths[1]);
    // The resting place is now 104 - 4.5 = 99.5, taken as 100. The first step moves by 100 * 0.5 *
    // 0.55 = 27.5. The second has 72.5 left and moves by (27.5 + 36.25) * 0.55, about 35.06, so
    // the first recorded value is about 62.56.
    CHECK(paths[0].front() == Approx(27.5 + (27.5 + 72.5 * 0.5) * 0.55));
    CHECK(paths[0].back() == 100);
}

TEST_CASE_FIXTURE(EffectsRoom, "clocks count down, wrap, and stop at their end") {
    using timerSystem::Timer;
    group->addSystem<timerSystem::TimerSystem>();
    const auto field = make<TextField>();
    const auto timesUp = make<Tally>();
    auto* timer = thingAt({})->add<Timer>(field.get(), Timer::TIMER, -1);
    timer->timesUp.add(timesUp.get(), &Tally::add);
    // The seconds come first, so this is one minute. The scale of -1 given above makes it run
    // down.
    timer->setTime(0, 1);
    SUBCASE("a countdown runs out when more than its time has passed") {
        frames(1, 0.25);
        CHECK(field->text() == "00:59");
        // Together with the first frame this makes 240 * 0.25 = 60 seconds, exactly the time
        // given. The signal comes only with the next frame, when the time is exceeded.
        frames(239, 0.25);
        CHECK(timesUp->count == 0);
        frames(1, 0.25);
        CHECK(timesUp->count == 1);
    }
    SUBCASE("a step of several minutes does not jump over zero") {
        // One frame now takes away 150 seconds, far more than the 60 that are left. The timer has
        // to stop at zero and report it once, although two more frames follow.
        timer->scale = -600;
        frames(3, 0.25);
        CHECK(field->text() == "00:00");
        CHECK(timesUp->count == 1);
    }
    SUBCASE("a clock wraps from 12 to 1") {
        timer->format = Timer::CLOCK, timer->scale = 1, timer->showHours = true;
        timer->setTime(59, 59, 12);
        // Four frames make one second, which takes 12:59:59 to 01:00:00.
        frames(4, 0.25);
        CHECK(field->text() == "01:00:00");
    }
    SUBCASE("an end time stops it") {
        timer->setEndTime(30);
        // The 200 frames last 50 seconds, so the timer would reach 00:10 if the end time didn't
        // hold it at 30.
        frames(200, 0.25);
        CHECK(field->text() == "00:30");
        CHECK(timesUp->count == 1);
    }
}

TEST_CASE_FIXTURE(EffectsRoom, "strokes can be undone and redone until a new one is drawn") {
    group->addSystem<DrawSystem>();
    const Ref<Entity> pen = thingAt({});
    Input* input = pen->add<Input>();
    Draw* draw = pen->add<Draw>(layer, 0x0000FF, 4, true);
    const auto stroke = [&](double y) {
        input->inputActive = true;
        // Each point gets a frame of its own, because the system reads the pointer once a frame.
        // The frame after the loop lets it see that the input has ended.
        for (const Point p : {Point{100, y}, Point{150, y + 40}, Point{200, y}}) mouse.move(p), frames(1);
        input->inputActive = false;
        frames(1);
    };
    for (const double y : {100, 200, 300}) stroke(y);
    // The pen dips by 40 in the middle, but the stroke is drawn straight from its first to its
    // last point. The pixel at y 300 is therefore blue and the one at 340 empty.
    CHECK(picture()->pixel32(150, 300) == 0xFF0000FF);
    CHECK(picture()->pixel32(150, 340) == 0);
    // There are only three strokes, so the fourth undo finds nothing and must do no harm. The redo
    // then brings back the first stroke, which begins at (100, 100).
    for (int i = 0; i < 4; ++i) draw->undo();
    draw->redo();
    CHECK(draw->origin() == Point{100, 100});
    stroke(400);
    // The new stroke has thrown away the ones that were undone, so this redo changes nothing and
    // two lines remain.
    draw->redo();
    CHECK(draw->lines.size() == 2);
    CHECK(picture()->pixel32(150, 100) == 0xFF0000FF);
    CHECK(picture()->pixel32(150, 200) == 0);
}

TEST_CASE_FIXTURE(EffectsRoom, "a stroke begins on its canvas, whatever the background hears") {
    layer->drawing().beginFill(0xFFFFFF).rectangle(0, 0, 400, 400).endFill();
    group->addSystem<DrawSystem>();
    const Ref<Entity> pen = thingAt({});
    pen->add<Input>();
    const Draw* draw = pen->add<Draw>(layer, 0x0000FF, 4, true);
    mouse.press({100, 100});
    frames(2);
    mouse.move({200, 100});
    frames(2);
    mouse.release();
    frames(2);
    // A tap is a stroke of its own that begins where it lands. If it began at the last pointer
    // position, the origin would be (200, 100).
    mouse.tap({300, 300});
    frames(3);
    CHECK(draw->lines.size() == 2);
    CHECK(picture()->pixel32(150, 100) == 0xFF0000FF);
    CHECK(draw->origin() == Point{300, 300});
}

TEST_CASE_FIXTURE(EffectsRoom, "a squashed entity keeps its facing and its bottom edge") {
    const Ref<Entity> entity = thingAt({100, 100});
    const Ref<Spatial> spatial = entity->get<Spatial>();
    spatial->scaleX = -1;
    // The box reaches 20 below the centre, so the bottom edge to be kept is at y 120.
    entity->add<Edge>(-20, -20, 40, 40);
    const Ref<StretchSquash> morph = MotionUtils::addStretchSquash(entity, group);
    morph->scalePercent = 0.2, morph->inverseRate = 0.5, morph->transition = Ease::QuadOut;
    morph->squash();
    frames(30);
    morph->original(); // This is dropped, since a morph is running.
    frames(40);
    // The height loses 0.8, and the inverse rate of 0.5 gives half of that to the width: 1 + 0.8 *
    // 0.5 = 1.4. The minus sign of the facing is kept.
    CHECK(spatial->scaleX.value == Approx(-1.4));
    CHECK(spatial->scaleY.value == Approx(0.2));
    // At a scale of 0.2 the art reaches only 4 below its centre, so the morph must have moved the
    // entity down to about 116.
    CHECK(layer->localBounds().bottom == Approx(120).epsilon(0.001));
    morph->original();
    frames(70);
    CHECK(spatial->scaleX.value == Approx(-1));
}

TEST_CASE_FIXTURE(EffectsRoom, "entities aim at a target, circle towards it, and face or trail their travel") {
    const Ref<Entity> entity = thingAt({0, 0});
    const Ref<Spatial> spatial = entity->get<Spatial>(), target = make<Spatial>(0, 100);
    entity->add<TargetSpatial>(target.get());
    SUBCASE("aiming is limited by range and speed, and takes the shorter way") {
        group->addSystem<RotateToTargetSystem>();
        RotateControl* aim = entity->add<RotateControl>();
        aim->setRange(-30, 30);
        frames(1, 0.034);
        // The target lies straight below at 90 degrees, but the range ends at 30.
        CHECK(spatial->rotation.value == 30);
        // From 170 to -170.9 it is about 19 degrees upwards through 180, and about 341 the other
        // way.
        spatial->rotation = 170, aim->manualTargetRotation = -170.9, aim->velocity = 90;
        // At 90 degrees a second a step of a thirtieth turns by 3, so six frames lead from 170 to
        // 188. The seventh reaches the target, and the angle is then written as -170 instead of
        // 190.
        frames(6, 0.034);
        CHECK(spatial->rotation.value == Approx(188));
        frames(1, 0.034);
        CHECK(spatial->rotation.value == -170);
    }
    SUBCASE("circling") {
        group->addSystem<RadiusToTargetSystem>();
        entity->add<RadiusControl>(25, 0, 750);
        frames(1);
        CHECK(spatial->y.value == Approx(725));
    }
    SUBCASE("facing the travel") {
        group->addSystem<RotateToVelocitySystem>();
        entity->add<Motion>()->velocity = {-100, 0};
        RotateToVelocity* rotate = entity->add<RotateToVelocity>(90);
        frames(1);
        // Travel to the left points to 180 degrees. The extra 90 makes 270, which is the same as
        // -90, and the range of 45 below cuts that to -45.
        CHECK(spatial->rotation.value == Approx(-90));
        rotate->limitRotation = true, rotate->range = 45;
        frames(1);
        CHECK(spatial->rotation.value == -45);
    }
    SUBCASE("trailing") {
        group->addSystem<DraftSystem>();
        const auto carrier = make<Motion>();
        carrier->velocity = {50, 0};
        entity->add<Draft>(carrier.get(), 2);
        Motion* motion = entity->add<Motion>();
        frames(1);
        CHECK(motion->rotationVelocity.value == Approx(180));
    }
}

TEST_CASE_FIXTURE(EffectsRoom, "a wandering prop pauses, sways, and may lose its component at the end of its path") {
    group->addSystem<BounceWanderSystem>();
    const Ref<Entity> chair = thingAt({100, 100});
    chair->add<Motion>();
    const Ref<BounceWander> wander = chair->add<BounceWander>(50);
    // The wait is shorter than a frame, so the first frame only uses it up. The swaying begins
    // with the second.
    wander->remainingWaitTime = 0.01;
    frames(1);
    CHECK(chair->get<Spatial>()->rotation.value == 0);
    frames(1);
    CHECK(chair->get<Spatial>()->rotation.value == Approx(5 * std::sin(0.1)));
    // The component is removed from within its own signal, so the system must not use it after the
    // call. The rotation still has to return to 0.
    wander->reachedFinal.add(group.get(), [](Entity& entity) { entity.remove<BounceWander>(); });
    wander->followingPath = true;
    frames(2);
    CHECK_FALSE(chair->has<BounceWander>());
    CHECK(chair->get<Spatial>()->rotation.value == 0);
}

TEST_CASE("looping records hand their speeds to a motion, and an event switches a looper") {
    // There is no room here to provide one, so the test makes its own Turn.
    const Turn turn;
    const auto motion = make<Motion>();
    const auto looper = make<Looper>();
    looper->setEvent("storm");
    // Setting an event puts the looper to rest until that event is toggled.
    CHECK(looper->inactive);
    looper->toggleEvent("storm");
    CHECK_FALSE(looper->inactive);
    looper->velocity = {-50, 0};
    looper->startMotion(*motion);
    // Stopping comes before the check on purpose: the velocity handed over must still be there
    // afterwards.
    Looper::stopMotion(*motion);
    CHECK(motion->velocity == Point{-50, 0});

    const auto wrap = make<MotionWrap>(nullptr);
    wrap->velocity = {0, 30};
    wrap->createMotion(*motion);
    // The axis follows from the velocity, which has only a y part. The motion is prepared but
    // stays paused until startMotion.
    CHECK(wrap->axis == MotionWrap::Y_AXIS);
    CHECK(motion->pause);
    wrap->startMotion(*motion);
    CHECK_FALSE(motion->pause);
    CHECK(motion->velocity == Point{0, 30});
}
