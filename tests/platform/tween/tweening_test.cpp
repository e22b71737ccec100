/*
 * Moves the fields of a small test object with tweens and checks values, callbacks and lifetimes.
 * Fields are named by strings, so the class must be registered before a tween is made, which Stage
 * does. Apart from one self-running tween, time passes only when a test calls advance() or
 * setTotalTime(). Most durations and steps are sums of powers of two, so that positions can be
 * compared exactly.
 */
#include "platform/tween/Tweening.h"

#include "platform/base/Clock.h"
#include "platform/base/Loop.h"
#include "platform/data/numbers.h"

#include <doctest/doctest.h>

#include <algorithm>

using namespace platform;

namespace {

struct Panel : Object {
    double x = 0, alpha = 1;
    // A wrapped number that shows through marks that it was written to; the tests use it to see
    // that a tween's write is noticed.
    Watched scale = Watched(1);
};
void describe(ClassOf<Panel>& c) {
    c.field("x", &Panel::x).field("alpha", &Panel::alpha).field("scale", &Panel::scale);
}

struct Scene : Object {
    int steps = 0, ended = 0;
    Ref<Tweening> tween;
    void step() { ++steps; }
    void over() { ++ended; }
    void killIt() { tween->kill(); }
    // Restarts the tween from within its own end callback, twice, so that a third end is the last.
    void again() {
        ++ended;
        if (ended < 3) tween->restart();
    }
    void endSelf() { end(); }
};

struct Stage { // a panel to move, and who listens
    Turn turn;
    Ref<Panel> panel = make<Panel>();
    // This reference keeps the scene readable even after it has ended itself; the callbacks get
    // the plain pointer.
    Ref<Scene> held = make<Scene>();
    Scene* scene = held;
    Stage() { registerClasses<Panel>(); }
};

const TweenOptions linear() { return {.ease = Ease::Linear}; }

} // namespace

TEST_CASE("each ease starts at its start, ends at its end, and goes its own way between") {
    // An ease is called with the time, the start, the way to go and the duration. Here that is 10,
    // 100 and 2, so times of 0.5 and 1 are a quarter and half. QuadIn, for example, gives 100 *
    // 0.25 * 0.25 = 6.25 after a quarter. An ease made without a kind behaves as QuadOut.
    const Ease swing = Ease::ElasticOut.withOscillation(0, 0.5);
    struct {
        Ease ease;
        double early, half; // after a quarter and half of the time, of a way of 100
    } cases[] = {
        {Ease::Linear, 25, 50},          {Ease::QuadIn, 6.25, 25},
        {Ease::QuadOut, 43.75, 75},      {Ease::QuadInOut, 12.5, 50},
        {Ease::StrongIn, 0.0977, 3.125}, {Ease::StrongOut, 76.27, 96.875},
        {Ease::SineIn, 7.612, 29.29},    {Ease::SineOut, 38.27, 70.71},
        {Ease::BackIn, -6.414, -8.770},  {Ease::BackOut, 81.73, 108.77},
        {Ease::BackInOut, -9.968, 50},   {Ease::BounceOut, 47.27, 76.56},
        {Ease::BounceIn, 2.734, 23.44},  {Ease{}, 43.75, 75},
        {swing, 82.32, 96.875},
    };
    for (auto& [ease, early, half] : cases) {
        CAPTURE(early);
        CHECK(ease(0, 10, 100, 2) == 10);
        CHECK(ease(0.5, 10, 100, 2) == doctest::Approx(10 + early).epsilon(0.001));
        CHECK(ease(1, 10, 100, 2) == doctest::Approx(10 + half).epsilon(0.001));
        CHECK(ease(2, 10, 100, 2) == 110);
    }
}

TEST_CASE_FIXTURE(Stage, "a tween waits out its delay, reads its start then, and calls back once at its end") {
    auto tween = Tweening::to(
        panel, 1, {{"x", 100}, {"alpha", notGiven}, {"colour", 5}},
        {.ease = Ease::Linear, .delay = 0.125, .update = {scene, &Scene::step}, .done = {scene, &Scene::over}});
    // Four steps of 0.03125 use up the delay of 0.125 exactly and leave no time for the movement.
    for (int i = 0; i < 4; ++i) tween->advance(0.03125);
    CHECK(tween->delay() == 0);
    CHECK(tween->totalTime() == 0);
    // Set after the delay but before the first movement, so 50 is the start, and half of the way
    // to 100 is 75.
    panel->x = 50;
    tween->advance(0.5);
    CHECK(panel->x == 75);
    CHECK(panel->alpha == 1);
    CHECK(tween->totalProgress() == 0.5);
    tween->advance(0.75);
    tween->advance(0.75);
    CHECK(panel->x == 100);
    CHECK(tween->totalProgress() == 1);
    // One update at half time and one at the end; steps during the delay or after the end don't
    // count.
    CHECK(scene->steps == 2);
    CHECK(scene->ended == 1);
}

TEST_CASE_FIXTURE(Stage, "from and fromTo show their start at once, whatever the delay") {
    panel->x = 8;
    auto back = Tweening::from(panel, 1, {{"x", 100}}, {.ease = Ease::Linear, .delay = 1});
    auto grown = Tweening::fromTo(panel, 1, {{"scale", 0}}, {{"scale", 2}}, {.ease = Ease::Linear, .delay = 1});
    CHECK(panel->x == 100);
    CHECK(panel->scale == 0);
    CHECK(panel->scale.marks);
    // Total time leaves out the delay, so 1 is already the end, where x is back at the 8 it had
    // when the tween was made.
    back->setTotalTime(1);
    grown->setTotalTime(0.5);
    CHECK(panel->x == 8);
    CHECK(panel->scale == 1);
}

TEST_CASE_FIXTURE(Stage, "a newer tween takes a field over when it starts to move, not when it is made") {
    auto open =
        Tweening::to(panel, 1, {{"x", 100}, {"alpha", 0}}, {.ease = Ease::Linear, .done = {scene, &Scene::over}});
    auto close = Tweening::to(panel, 1, {{"x", 0}}, {.ease = Ease::Linear, .delay = 0.25});
    for (int i = 0; i < 12; ++i) {
        open->advance(0.125);
        close->advance(0.125);
        // Both have had 0.25 seconds: the newer one has just used up its delay and hasn't moved
        // yet, so x still follows the older one. In the next round it takes x over at 37.5.
        if (i == 1) CHECK(panel->x == 25);
    }
    CHECK(panel->x == 0);
    CHECK(panel->alpha == 0); // the field that was left to it
    CHECK(scene->ended == 1); // whoever waits for it hears of its end
}

TEST_CASE_FIXTURE(Stage, "four steps of a bounce wait side by side and run back to back") {
    const double a = 0.15, b = 0.1;
    const struct {
        double scale, delay, seconds;
    } steps[] = {{1.5, 0, a}, {0.9, a, b}, {1.05, a + b, b}, {1, a + 2 * b, b}};
    std::vector<Ref<Tweening>> tweens;
    for (auto& [scale, delay, seconds] : steps)
        tweens.push_back(Tweening::to(panel, seconds, {{"scale", scale}},
                                      {.ease = Ease::Linear, .delay = delay, .done = {scene, &Scene::over}}));
    double lowest = 1, highest = 1;
    for (int frame = 0; frame < 32; ++frame) {
        for (auto& tween : tweens)
            if (tween->totalProgress() < 1) tween->advance(1. / 60);
        lowest = std::min<double>(lowest, panel->scale);
        highest = std::max<double>(highest, panel->scale);
    }
    // Frames needn't fall exactly on a turning point, so the extremes are only approximate, but
    // the final value is exact.
    CHECK(highest == doctest::Approx(1.5).epsilon(0.05));
    CHECK(lowest == doctest::Approx(0.9).epsilon(0.05));
    CHECK(panel->scale == 1);
    CHECK(scene->ended == 4);
}

TEST_CASE_FIXTURE(Stage, "an endless tween ends when its last field is taken over") {
    auto blink = Tweening::to(panel, 0.5, {{"alpha", 0}}, {.ease = Ease::Linear, .repeat = -1, .yoyo = true});
    blink->setTotalTime(0.75);
    CHECK(panel->alpha == 0.5);
    // Twenty runs of 0.5 make 10 seconds, so this is a quarter into a forward run, from 1 towards
    // 0. Without an end there is no total to measure progress by, so it reads 0.
    blink->setTotalTime(10.125);
    CHECK(panel->alpha == 0.75);
    CHECK(blink->totalProgress() == 0);
    Tweening::to(panel, 1, {{"alpha", 1}})->advance(0.1);
    CHECK(blink->totalProgress() == 1);
}

TEST_CASE_FIXTURE(Stage, "repeats and yoyo cycles count towards the total duration") {
    auto jump = Tweening::to(panel, 0.4, {{"x", -160}}, {.repeat = 1, .yoyo = true, .done = {scene, &Scene::over}});
    CHECK(jump->totalDuration() == 0.8);
    jump->setTotalTime(0.4);
    CHECK(panel->x == -160);
    CHECK(scene->ended == 0);
    jump->setTotalTime(0.6);
    // Halfway through the run back. The ease is mirrored as well: QuadOut at half time is 0.75,
    // and 0.75 * -160 = -120.
    CHECK(panel->x == doctest::Approx(-120));
    jump->setTotalTime(0.8);
    CHECK(panel->x == 0);
    CHECK(scene->ended == 1);
}

TEST_CASE_FIXTURE(Stage, "callbacks may kill the tween, restart it, or end their owner") {
    auto tweenWith = [&](auto update, auto done) {
        scene->ended = 0;
        return scene->tween = Tweening::to(panel, 1, {{"x", 9}}, {.update = {scene, update}, .done = {scene, done}});
    };
    // The update callback runs before the end is reported, so killing the tween there suppresses
    // the report.
    tweenWith(&Scene::killIt, &Scene::over)->advance(1);
    CHECK(scene->ended == 0);
    auto again = tweenWith(&Scene::step, &Scene::again);
    // The first three advances each reach an end; the last two find a finished tween.
    for (int i = 0; i < 5; ++i) again->advance(1);
    CHECK(scene->ended == 3);
    tweenWith(&Scene::endSelf, &Scene::over)->advance(1);
    CHECK(scene->ended == 0);
    scene->tween = nullptr;
}

TEST_CASE_FIXTURE(Stage, "a new end is reached in the time that is left, or in the full time again") {
    for (bool whole : {false, true}) {
        panel->x = 0;
        auto tween = Tweening::to(panel, 1, {{"x", 100}}, linear());
        tween->advance(0.5);
        tween->updateTo({{"x", 0}}, whole);
        tween->advance(0.25);
        // At the change x is 50. Over the full second, a quarter is gone and 37.5 is left; over
        // the remaining half second, half is gone and 25 is left.
        CHECK(panel->x == (whole ? 37.5 : 25));
        tween->advance(0.75);
        CHECK(panel->x == 0);
        CHECK(tween->totalProgress() == 1);
    }
}

TEST_CASE_FIXTURE(Stage, "an engine tween stops with its target; a self-running one retains it until the end") {
    auto lost = make<Panel>();
    auto tween = Tweening::to(lost, 1, {{"x", 100}}, {.done = {scene, &Scene::over}});
    tween->advance(0.5);
    lost = nullptr;
    tween->advance(1);
    CHECK(tween->totalProgress() == 1);
    // The tween counts as finished once its target is gone, but its end is not reported.
    CHECK(scene->ended == 0);

    Clock::hold();
    {
        Turn inner;
        auto faded = make<Panel>();
        Tweening::to(faded, 1, {{"alpha", 0}}, {.ease = Ease::Linear, .done = {scene, &Scene::over}})->run();
        Weak<Panel> seen = faded;
        faded = nullptr;
        // The self-running tween starts its time at the first pass, so these five seconds are not
        // part of it.
        Clock::step(5000);
        Loop::pass();
        Clock::step(500);
        Loop::pass();
        REQUIRE(seen);
        CHECK(seen->alpha == 0.5);
        Clock::step(500);
        Loop::pass();
        CHECK(scene->ended == 1);
        // With the end of the tween goes the last reference to its target.
        CHECK(!seen);
    }
    Clock::release();
}
