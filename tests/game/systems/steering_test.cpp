/*
 * Sends a ball along paths, to places and after other entities, and checks how such an order
 * steers, ends and reports. An order given through MotionUtils is a Destination on the ball;
 * navigation picks the next point, and the motion systems push towards it until it is near enough.
 * The tests give an order, let run() play some frames, and compare the log of "reached" and
 * "interrupted". Much of it is about the control lock: an order may take it, and must give back
 * its own lock but nobody else's.
 */
#include "game/systems/motion/DestinationSystem.h"
#include "game/systems/motion/MotionControlBaseSystem.h"
#include "game/systems/motion/MotionTargetSystem.h"
#include "game/systems/motion/MoveToTargetSystem.h"
#include "game/systems/motion/NavigationSystem.h"

#include "engine/managers/GroupManager.h"
#include "engine/systems/MotionSystem.h"
#include "game/components/motion/FollowTarget.h"
#include "game/systems/input/MotionControlInputMapSystem.h"
#include "game/systems/motion/PositionSmoothingSystem.h"
#include "game/systems/motion/TargetEntitySystem.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "platform/base/Loop.h"
#include "platform/display/Clip.h"
#include "support/traces.h"

#include <doctest/doctest.h>

using namespace game;
using doctest::Approx;

namespace {

struct SteeringLog : Object {
    std::string lines;
    Ref<Entity> again; // is sent on when it is interrupted
    void reached(Entity&) { lines += "reached "; }
    void interrupted(Entity&) {
        lines += "interrupted ";
        // Gives a new order from within the report that the old one has ended, so the steering
        // code must stand being called again at that moment.
        if (again) MotionUtils::moveToTarget(again, {0, 0});
    }
};

struct Pitch { // with a ball that goes where it is sent
    Turn turn;
    Ref<ShellApi> shell = make<ShellApi>();
    Ref<Engine> engine = make<Engine>();
    Ref<Group> scene = shell->addManager(make<GroupManager>(engine))->create<Group>();
    Ref<SteeringLog> diary = make<SteeringLog>();
    Ref<Entity> finger = make<Entity>("input");
    Input* input = finger->add<Input>();
    Ref<Entity> ball;

    Pitch() {
        shell->viewportWidth = 960;
        shell->viewportHeight = 640;
        scene->addSystem<InputMapSystem>();
        scene->addSystem<NavigationSystem>();
        scene->addSystem<MotionControlInputMapSystem>();
        scene->addSystem<TargetEntitySystem>();
        scene->addSystem<DestinationSystem>();
        scene->addSystem<MotionControlBaseSystem>();
        scene->addSystem<MoveToTargetSystem>();
        scene->addSystem<MotionTargetSystem>();
        finger->add<Spatial>(0., 0.);
        scene->addEntity(finger);
        ball = mover(100, 100);
    }
    Ref<Entity> mover(double x, double y) {
        // Speed is limited to 400 on each axis, so the tests can count on a least time: 800 units
        // take two seconds or more.
        Ref<Entity> entity = EntityUtils::createMovingEntity(scene, make<Clip>());
        entity->get<Spatial>()->setPosition({x, y});
        entity->get<Motion>()->friction = {1000, 1000};
        entity->get<Motion>()->maxVelocity = {400, 400};
        entity->add<MotionControlBase>(3000, true);
        return entity;
    }
    // Both listeners are added for one call, so an order can log each word once at most. Orders
    // that don't go through here leave no trace in the log. The returned reference relies on the
    // ball, or the caller, to keep the order.
    Destination& told(const Ref<Destination>& order) {
        order->onFinalReached.addOnce(diary.get(), &SteeringLog::reached);
        order->onInterrupted.addOnce(diary.get(), &SteeringLog::interrupted);
        return *order;
    }
    std::string run(double seconds = 0.05) {
        // The half rounds to whole frames: 0.05 seconds are 3 frames, even if the product comes
        // out slightly below 3.
        for (int frames = static_cast<int>(seconds * 60 + 0.5); frames > 0; --frames) engine->update(1. / 60);
        // Work put off to the loop is done before the log is read, so its reports belong to this
        // run.
        Loop::runDue();
        return std::exchange(diary->lines, "");
    }
    // mover() adds no MotionControl, so this may be called only after an order or a test has added
    // one.
    MotionControl& control() { return *ball->get<MotionControl>(); }
    Point place() { return ball->get<Spatial>()->position(); }
};

} // namespace

TEST_CASE_FIXTURE(Pitch, "acceleration grows with the distance, and is zero near the target") {
    struct Case {
        Point way;
        bool free;
        std::optional<Motion::Axis> locked;
        Point push;
    };
    MotionControlBase* base = ball->get<MotionControlBase>();
    ball->add<MotionControl>()->moveToTarget = true;
    MotionTarget* target = ball->add<MotionTarget>();
    base->acceleration = 1000;
    // The push is full from a distance of 160 on and shrinks in proportion below: 100 / 160 * 1000
    // = 625. Without free movement each axis is judged alone, so 20 gives nothing while -200 gives
    // -1000. With it the straight distance counts: (60, -80) is 100 long, and 625 splits into 375
    // and -500. The locked axis then has no effect.
    for (const Case& c : {Case{{100, 0}, false, {}, {625, 0}},
                          {{20, -200}, false, {}, {0, -1000}},
                          {{-160, 80}, false, Motion::X, {0, 500}},
                          {{60, -80}, true, Motion::X, {375, -500}},
                          {{300, 400}, true, {}, {600, 800}},
                          {{20, 20}, true, {}, {}},
                          {{notGiven, 100}, true, {}, {}}}) {
        base->freeMovement = c.free;
        base->lockAxis = c.locked;
        ball->get<MotionControl>()->lockInput = true;
        base->accelerate = true;
        target->targetDelta = c.way;
        // Only this system is called, and with no time, so the ball stays put and the push alone
        // is looked at.
        scene->getSystem<MoveToTargetSystem>()->update(0);
        CHECK(ball->get<Motion>()->acceleration.x == Approx(c.push.x));
        CHECK(ball->get<Motion>()->acceleration.y == Approx(c.push.y));
    }
    base->freeMovement = true;
    base->maxVelocityByTargetDistance = 400;
    target->targetDelta = {100, 0};
    ball->get<Motion>()->velocity = {0, 300};
    scene->getSystem<MoveToTargetSystem>()->update(0);
    // The speed is set by distance too, 400 * 100 / 160 = 250, and points at the target although
    // the ball was moving along y.
    CHECK(ball->get<Motion>()->velocity.x == Approx(250));
}

TEST_CASE_FIXTURE(Pitch, "near enough: in a box, or in a straight line") {
    struct Case {
        Point to;
        std::optional<Point> box;
        double radius;
        bool reached;
    };
    MotionTarget* target = ball->add<MotionTarget>();
    target->checkReached = true;
    // The ball stands at (100, 100). Both limits are strict: 25 away does not fit a box of 25, nor
    // a distance of 50 a radius of 50. In the third row the box fails, but the radius of 51 is
    // enough. With neither limit, even standing on the target is not reaching it.
    for (const Case& c : {Case{{124, 199}, Point{25, 100}, notGiven, true},
                          {{125, 100}, Point{25, 100}, notGiven, false},
                          {{130, 140}, Point{25, 25}, 51, true},
                          {{130, 140}, {}, 50, false},
                          {{100, 100}, {}, notGiven, false}}) {
        target->setTarget(c.to);
        target->minTargetDelta = c.box;
        target->minTargetPreciseDelta = c.radius;
        run();
        CHECK(target->targetReached == c.reached);
    }
}

TEST_CASE_FIXTURE(Pitch, "a ball follows a path, turns, stops and reports; then it obeys the pointer again") {
    // This makes the ball go after the pointer when it has no order. It has to be active again at
    // the end.
    ball->add<TargetEntity>(finger->get<Spatial>().get());
    Destination& order = told(MotionUtils::followPath(ball, {{300, 100}, {300, 400}, {600, 400}}));
    order.setDirectionOnReached("right");
    order.motionToZero = {Motion::X, Motion::Y};
    const Done over = order.ends();
    CHECK(run() == "");
    CHECK(control().lockInput);
    // From here on the name hides the fixture's function told(), so no further order can be given
    // through it in this test.
    std::string told;
    double highest = place().x;
    for (int i = 0; i < 400 && told.empty(); ++i) {
        told = run();
        // While y is below 200 the ball is still on the first leg, so this shows how far right it
        // came before turning down. Over 270 means it did not cut the corner at (300, 100).
        if (place().y < 200) highest = std::max(highest, place().x);
    }
    CHECK(told == "reached ");
    CHECK(highest > 270); // it came by the first point
    CHECK(std::abs(place().x - 600) < 25);
    CHECK(ball->get<Spatial>()->scaleX == -1);
    CHECK(ball->get<Motion>()->velocity == Point{});
    CHECK(over.isOver());
    CHECK_FALSE(control().lockInput);
    CHECK(ball->get<TargetEntity>()->active);
    // Five more seconds without a word: the order does not report a second time.
    CHECK(run(5) == "");
}

TEST_CASE_FIXTURE(Pitch, "a press interrupts an order that does not lock the control, but not the one that it gives") {
    for (bool locks : {false, true}) {
        // The pointer is down already when the order is given, as when a press is what gives it.
        // That press must not end its own order, and neither must the release. Only the next press
        // does, and only if the order left the control unlocked.
        input->handleInputDown();
        told(MotionUtils::followPath(ball, {{900, 600}}, {.lockControl = locks}));
        CHECK(run() == "");
        input->handleInputUp();
        CHECK(run() == "");
        input->handleInputDown();
        CHECK(run() == (locks ? "" : "interrupted "));
        input->handleInputUp();
        run();
    }
}

// Somebody is tapped just before a story takes the controls, and gives them back.
TEST_CASE_FIXTURE(Pitch, "an order is still followed when the controls are returned on the way") {
    ball->add<TargetEntity>(finger->get<Spatial>().get());
    told(MotionUtils::followPath(ball, {{600, 100}}, {.lockControl = false}));
    run();
    // The order took no lock, so this one belongs to the story. Taking and returning it must
    // neither end the order nor lose the way that is left.
    CharUtils::lockControls(ball, true);
    run();
    CharUtils::lockControls(ball, false, false);
    CHECK(run(5) == "reached ");
    CHECK(place().x > 500);
    CHECK(ball->get<TargetEntity>()->active);
}

TEST_CASE_FIXTURE(Pitch, "an order releases the control lock that it took, however it ends") {
    struct Case {
        const char* what;
        bool lockedBefore, first, second, during, after;
    };
    // The flags are: locked before, first order locks, second order locks, locked while the second
    // runs, locked after it. In the second row the first order's lock is given back as soon as an
    // order without one replaces it. In the last two the lock was there before both orders, so it
    // stays to the end whatever they ask for.
    for (const Case& c : {Case{"a lock is taken over", false, true, true, true, false},
                          {"or given up", false, true, false, false, false},
                          {"or new", false, false, true, true, false},
                          {"somebody else's stays", true, true, true, true, true},
                          {"also when the order wants none", true, true, false, true, true}}) {
        CAPTURE(std::string(c.what));
        ball->getOrAdd<MotionControl>()->lockInput = c.lockedBefore;
        told(MotionUtils::followPath(ball, {{900, 100}}, {.lockControl = c.first}));
        run();
        told(MotionUtils::moveToTarget(ball, {100, 600}, {.lockControl = c.second}));
        // The word comes from the first order, which the second has replaced. The next one,
        // further down, comes from the second.
        CHECK(run() == "interrupted ");
        CHECK(control().lockInput == c.during);
        // Setting the flag does nothing by itself; the order ends when the systems run.
        ball->get<Destination>()->interrupt = true;
        CHECK(run() == "interrupted ");
        CHECK(control().lockInput == c.after);
        CHECK_FALSE(control().forceTarget);
    }
}

TEST_CASE_FIXTURE(Pitch, "a lock that a story takes on the way outlasts the order") {
    told(MotionUtils::followPath(ball, {{300, 100}}));
    run();
    // The order holds a lock of its own here, so the control is locked already. The story's claim
    // must be remembered all the same, or the end of the order would unlock it.
    CharUtils::lockControls(ball);
    CHECK(run(5) == "reached ");
    CHECK(control().lockInput);
}

TEST_CASE_FIXTURE(Pitch, "orders that can't be carried out end, with one trace and without a lock") {
    Traces traces;
    Ref<Destination> order;
    Done over;
    // Keeps the order itself as well as its end, so that the checks at the bottom still work when
    // the component has been taken off the ball. Doctest runs the whole body anew for each
    // subcase, so they hold for every one that does not return early.
    const auto give = [&](Ref<Destination> given) {
        order = given;
        over = told(given).ends();
    };
    SUBCASE("no points") {
        give(MotionUtils::followPath(ball, {}));
        CHECK(run() == "interrupted ");
        CHECK(traces.count() == 1);
    }
    SUBCASE("non-finite points") {
        give(MotionUtils::followPath(ball, {{notGiven, 100}, {300, 100}}));
        // The point that is no number is passed over with one trace, and the ball goes on to the
        // good one.
        CHECK(run(5) == "reached ");
        CHECK(traces.count() == 1);
    }
    SUBCASE("nobody to follow") {
        give(MotionUtils::followEntity(ball, nullptr));
        CHECK(run() == "interrupted ");
        CHECK(traces.count() == 1);
    }
    SUBCASE("the one it follows leaves") {
        const Ref<Entity> dog = mover(800, 100);
        give(MotionUtils::followEntity(ball, dog));
        // Following has no end of its own: the ball comes near the other one and nothing is
        // reported. Only the other's leaving ends it.
        CHECK(run(5) == "");
        CHECK(place().x > 600);
        scene->removeEntity(dog);
        CHECK(run() == "interrupted ");
        CHECK(traces.count() == 1);
    }
    SUBCASE("its path is taken away") {
        give(MotionUtils::followPath(ball, {{900, 100}}));
        run();
        ball->remove<Navigation>();
        CHECK(run() == "interrupted ");
    }
    SUBCASE("the order is taken away") {
        give(MotionUtils::followPath(ball, {{900, 100}}));
        run();
        ball->remove<Destination>();
        run();
    }
    SUBCASE("the walker goes") {
        give(MotionUtils::followPath(ball, {{900, 100}}));
        run();
        scene->removeEntity(ball);
        run();
        CHECK(over.isOver());
        // The ball is no longer in the scene, so the checks of its control below are left out.
        return;
    }
    SUBCASE("something is in the way") {
        ball->get<Motion>()->pause = true;
        give(MotionUtils::followPath(ball, {{500, 100}, {900, 500}}));
        // A ball that can't move is given up on between 9.5 and 10.5 seconds after the order. It
        // is then put exactly on the last point, past the one between, and the order counts as
        // reached.
        CHECK(run(9.5) == "");
        CHECK(run(1) == "reached ");
        CHECK(place() == Point{900, 500});
    }
    SUBCASE("something is in the way, and a story has returned the controls meanwhile") {
        ball->get<Motion>()->pause = true;
        give(MotionUtils::followPath(ball, {{500, 100}}));
        run();
        CharUtils::lockControls(ball);
        // The story gives back the lock while the ball is stuck. That must not stop the wait that
        // ends the order.
        CharUtils::lockControls(ball, false, false);
        CHECK(run(11) == "reached ");
    }
    SUBCASE("it is only slow") {
        ball->get<Motion>()->friction = {};
        ball->get<Motion>()->maxVelocity = {6, 6};
        give(MotionUtils::followPath(ball, {{0, 0}}));
        // At a speed of 6 it covers at most 66 of the 100 on each axis in this time. It is still
        // moving, so the limit for a stuck ball must not strike. At 15 seconds it has covered at
        // most 90, which is near enough.
        CHECK(run(11) == "");
        CHECK(run(4) == "reached ");
    }
    SUBCASE("an order on being interrupted") {
        give(MotionUtils::followPath(ball, {{900, 100}}));
        diary->again = ball;
        give(MotionUtils::followPath(ball, {{300, 100}}));
        // Cleared before any frame runs, so the ball can be sent to (0, 0) only while the second
        // order is being given. That second order must win over the one from the callback.
        diary->again = nullptr;
        CHECK(run(5) == "interrupted reached ");
    }
    CHECK(over.isOver());
    CHECK_FALSE(order->active());
    CHECK_FALSE(control().lockInput);
}

TEST_CASE_FIXTURE(Pitch, "the points of a path can be shown") {
    scene->getSystem<NavigationSystem>()->setDebug(true);
    const Ref<Container> layer = make<Container>();
    ball->get<Display>()->setContainer(layer);
    MotionUtils::followPath(ball, {{300, 100}, {500, 100}}, {.loop = true});
    run(1);
    // One child is left when the marks are turned off, so all the marks together take up just one
    // more, though the path has two points.
    CHECK(layer->numChildren() == 2);
    scene->getSystem<NavigationSystem>()->setDebug(false);
    CHECK(layer->numChildren() == 1);
    // A looping path starts over after its last point, so it never reports and its navigation
    // stays active.
    CHECK(run(10) == "");
    CHECK(ball->get<Navigation>()->active);
}

TEST_CASE_FIXTURE(Pitch, "an order to follow replaces a running path") {
    MotionUtils::followPath(ball, {{900, 100}});
    run();
    MotionUtils::followEntity(ball, mover(100, 500));
    run();
    // The target must be the place of the new entity, with nothing left of the path to (900, 100).
    CHECK(ball->get<MotionTarget>()->target() == Point{100, 500});
}

TEST_CASE_FIXTURE(Pitch, "a follower copies the properties that data names") {
    const Ref<Entity> shadow = mover(0, 0);
    EntityUtils::followTarget(shadow, ball)->setProperties({"x", "scaleY"});
    ball->get<Spatial>()->setScale(2);
    run();
    // The ball is at (100, 100) with both scales 2. Only the named properties are copied, so y
    // stays 0 and scaleX stays 1.
    CHECK(shadow->get<Spatial>()->position() == Point{100, 0});
    CHECK(shadow->get<Spatial>()->scaleX == 1);
    CHECK(shadow->get<Spatial>()->scaleY == 2);
}
