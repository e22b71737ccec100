/*
 * Moves one runner about on a real engine and checks what the threshold, proximity and bounds
 * systems report. Track owns the engine, the runner and a door at x 500, and Gate turns signals
 * into words. A case attaches a component, connects the gate and calls at(), which places the
 * runner, runs one update and returns the words of that update alone. The last case needs no
 * engine and calls MotionUtils directly.
 */
#include "game/systems/motion/BoundsCheckSystem.h"
#include "game/systems/motion/ProximitySystem.h"
#include "game/systems/motion/ThresholdSystem.h"
#include "game/util/MotionUtils.h"
#include "support/box.h"
#include "support/traces.h"
#include "vessa/Engine.h"
#include "vessa/OwnNode.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

struct Gate : Object {
    std::string lines;
    void in() { lines += "in "; }
    void out() { lines += "out "; }
    void come(Entity&) { in(); }
    void go(Entity&) { out(); }
    // A template because Threshold and MotionThreshold share the signal names entered and exitted.
    // Proximity spells the second one exited and passes an Entity, so its case connects come and
    // go by hand.
    template <class T> void watch(T* threshold) {
        threshold->entered.add(this, &Gate::in);
        threshold->exitted.add(this, &Gate::out);
    }
};

struct Track {
    Turn turn;
    Ref<Engine> engine = make<Engine>();
    Ref<GroupBase> group = make<GroupBase>();
    Ref<Gate> gate = make<Gate>();
    Ref<Entity> runner = make<Entity>(), door = make<Entity>();
    Spatial* spatial = runner->add<Spatial>(700., 0.);

    Track() {
        runner->group = group;
        door->add<Spatial>(500., 0.);
        engine->addEntity(runner);
        engine->addSystem(make<ThresholdSystem>(), 1);
        engine->addSystem(make<ProximitySystem>(), 1);
        engine->addSystem(make<MotionThresholdSystem>(), 1);
        engine->addSystem(make<BoundsCheckSystem>(), 1);
    }
    std::string at(double x, double y = 0) {
        spatial->setPosition({x, y});
        engine->update(1. / 30 + 1e-9);
        return std::exchange(gate->lines, "");
    }
};

} // namespace

TEST_CASE_FIXTURE(Track, "a position threshold signals each crossing, and the initial side") {
    gate->watch(runner->add<Threshold>(&Spatial::x, ">", 730));
    // The runner was never inside, yet the first update tells the side it starts on. 730 is not
    // above 730, so the next one is silent.
    CHECK(at(700) == "out ");
    CHECK(at(730) == "");
    CHECK(at(731) == "in ");
    CHECK(at(900) == "");
    runner->sleeping = true;
    CHECK(at(10) == "out ");

    // Relative to the door: 500 - 20 puts the limit at 480, which is itself already outside.
    gate->watch(runner->add<Threshold>(&Spatial::x, "<", door, -20));
    CHECK(at(479) == "in ");
    CHECK(at(480) == "out ");

    // Within 10 of 100 with both ends excluded, so 90 and 110 are out and 91 is in.
    Threshold* near = runner->add<Threshold>(&Spatial::x, "<>", 100, 10);
    gate->watch(near);
    CHECK(at(90) == "out ");
    CHECK(at(91) == "in ");
    CHECK(at(110) == "out ");

    gate->watch(runner->add<Threshold>(&Spatial::x, "<>", 0, 10));
    CHECK(at(0) == ""); // not placed yet
    CHECK(at(1) == "in ");

    Traces traces;
    gate->watch(runner->add<Threshold>(&Spatial::x, "=>", 100));
    CHECK(at(100) == "");
    CHECK(traces.count() == 1);
}

TEST_CASE_FIXTURE(Track, "a velocity threshold signals each crossing") {
    Motion* motion = runner->add<Motion>();
    gate->watch(runner->add<MotionThreshold>(&Motion::velocity, &Point::y, ">=", 1));
    CHECK(at(0) == "out ");
    motion->velocity = {5, 1};
    CHECK(at(0) == "in ");
}

TEST_CASE_FIXTURE(Track, "proximity signals entering and leaving") {
    Proximity* spot = runner->add<Proximity>(50, door->get<Spatial>());
    spot->entered.add(gate.get(), &Gate::come);
    spot->exited.add(gate.get(), &Gate::go);
    CHECK(at(700) == "");
    // Before the shape is changed, 50 is a full width around the door's 500: 475 is inside, 525
    // already outside.
    CHECK(at(475) == "in ");
    CHECK(at(525) == "out ");
    spot->shape = Proximity::CIRCLE;
    // As a circle, 50 is the radius. A distance of 50.9 still counts as within it, 51 does not.
    CHECK(at(550.9) == "in ");
    CHECK(at(551) == "out ");
}

TEST_CASE_FIXTURE(Track, "bounds keep a thing inside, and tell which side it touches") {
    struct Case {
        Point at;
        bool reposition;
        Point then;
        std::string sides;
    };
    MotionBounds* bounds = runner->add<MotionBounds>();
    at(5000); // without a box nothing holds it
    CHECK(spatial->x == 5000);
    bounds->box = Rectangle{0, 0, 1000, 500};
    // Reaches 20 to either side and 60 up and down, so in a box of 1000 by 500 the position may
    // run from 20 to 980 and from 60 to 440.
    runner->add<Edge>(-20, -60, 40, 120);
    // Touching a side counts like crossing it, as the second row shows. Without reposition the
    // sides are told but the position stays. The last row also needs the flags of the row before
    // it to be cleared.
    for (const Case& c : {Case{{985, 30}, true, {980, 60}, "right top "},
                          {{980, 60}, true, {980, 60}, "right top "},
                          {{985, 30}, false, {985, 30}, "right top "},
                          {{-5, 600}, true, {20, 440}, "left bottom "},
                          {{500, 250}, true, {500, 250}, ""}}) {
        bounds->reposition = c.reposition;
        at(c.at.x, c.at.y);
        CHECK(spatial->position() == c.then);
        CHECK((bounds->left ? "left " : std::string()) + (bounds->right ? "right " : "") + (bounds->top ? "top " : "") +
                  (bounds->bottom ? "bottom " : "") ==
              c.sides);
    }
}

TEST_CASE("boxes that overlap, also when they reach to one side only") {
    struct BoxNode : Node {
        Slot<Spatial> spatial;
        Maybe<Edge> edge;
    };
    struct Case {
        Point to;
        Rectangle own, other;
        bool overlap;
    };
    const Rectangle square{-10, -10, 20, 20}, standing{-10, -100, 20, 100};
    // Touching is no overlap: at 20 the squares share only the line x = 10. The standing box
    // covers y from -100 to 0, so the square misses it when 95 below (85 to 105) and hits it when
    // 95 above (-105 to -85).
    for (const Case& c : {Case{{0, 0}, square, square, true},
                          {{20, 0}, square, square, false},
                          {{19, 19}, square, square, true},
                          {{0, 0}, standing, standing, true},
                          {{0, 95}, standing, square, false},
                          {{0, -95}, standing, square, true}}) {
        const auto a = make<Entity>(), b = make<Entity>();
        a->add<Spatial>(0., 0.);
        b->add<Spatial>(c.to.x, c.to.y);
        a->add<Edge>(c.own);
        b->add<Edge>(c.other);
        OwnNode<BoxNode> one(*a), two(*b);
        CHECK(MotionUtils::checkOverlap(*one, *two) == c.overlap);
    }
    // The edge is centred on zero whatever the box's x of 100: 40 + 2 * 5 is 50 wide from -25, and
    // 20 + 2 * 5 is 30 high from -15.
    const Ref<Edge> edge = MotionUtils::boundsToEdge(*box({100, 0, 40, 20}), 5);
    CHECK(edge->unscaled == Rectangle{-25, -15, 50, 30});
}
