/*
 * Times the display tree: making clips, testing points against boxes and shapes, and listing a
 * scene for the painter. figure() defines a character with many turned copies of one circle,
 * crowd() hangs clips of it six containers deep, and layerOf() finds the container that holds
 * them. The tests differ mainly in what moves between two measurements: a neighbour, a part of the
 * tested clip, or nothing.
 */
#include "platform/display/Clip.h"
#include "platform/display/Drawing.h"
#include "platform/display/Stage.h"
#include "platform/paint/DrawList.h"

#include <benchmark/benchmark.h>

using namespace platform;

namespace {
SharedCharacter figure(int parts) { // Parts around a centre, each with its own rotation.
    TimelineDefinition timeline;
    // One piece of art serves all the placements, so more parts do not mean more outlines.
    const auto art =
        std::make_shared<CharacterDefinition>(CharacterDefinition{1, "", Drawing().beginFill(0).circle(0, 0, 5).art()});
    for (int i = 0; i < parts; ++i) {
        timeline.shown.push_back(uint32_t(i));
        timeline.placements.push_back({.character = art, .depth = i + 1, .name = "part" + std::to_string(i)});
        // Part 3, for example, sits at (3, 3) and is turned by 30 degrees.
        timeline.placements.back().matrix = Matrix::moved(i, i) * Matrix::turned(10 * i);
    }
    // The only frame spans the whole of `shown`, whose entries are indices into `placements`.
    timeline.frames = {{0, uint32_t(parts)}};
    return std::make_shared<CharacterDefinition>(CharacterDefinition{2, "", std::move(timeline)});
}

Ref<Stage> crowd(int figures) { // as deep in the tree as in a scene
    auto stage = make<Stage>();
    Container* layer = stage;
    // add() hands back the child it was given, so each round goes one level deeper.
    for (int i = 0; i < 6; ++i) layer = layer->add(make<Container>());
    for (int i = 0; i < figures; ++i) layer->add(make<Clip>(figure(25)))->setPosition({double(i), 100});
    return stage;
}
// Follows the first child down six levels. The count must match the loop in crowd(), or the cast
// meets something other than the container of the figures.
Container* layerOf(Stage& stage) {
    Container* layer = &stage;
    for (int i = 0; i < 6; ++i) layer = static_cast<Container*>(layer->childAt(0).get());
    return layer;
}
} // namespace

static void instances(benchmark::State& state) { // 10,000 of a clip with 20 children
    const SharedCharacter clip = figure(20);
    for (auto _ : state) {
        std::vector<Ref<Clip>> made;
        for (int i = 0; i < 10'000; ++i) made.push_back(make<Clip>(clip));
        state.PauseTiming();
        // The 10,000 clips are released while the clock stands, so only their making is measured.
        made.clear();
        state.ResumeTiming();
    }
}
BENCHMARK(instances)->Unit(benchmark::kMillisecond);

static void boxTestAtRest(benchmark::State& state) { // a character of 25 parts among others that move
    auto stage = crowd(10);
    Container* layer = layerOf(*stage);
    DisplayObject *still = layer->childAt(0), *other = layer->childAt(1);
    double x = 0;
    for (auto _ : state) {
        state.PauseTiming();
        // The neighbour changes the tree before each batch while the tested figure stays where it
        // is; the move itself is not timed.
        other->setX(++x);
        state.ResumeTiming();
        for (int i = 0; i < 1000; ++i) benchmark::DoNotOptimize(still->hitsBox(Point{double(i), 100}));
    }
    // Each pass makes 1000 tests, so the rate is given for single tests.
    state.SetItemsProcessed(state.iterations() * 1000);
}
BENCHMARK(boxTestAtRest);

static void boxAfterMove(benchmark::State& state) {
    auto stage = crowd(10);
    auto* still = static_cast<Container*>(layerOf(*stage)->childAt(0).get());
    double x = 0;
    for (auto _ : state) {
        // Here a part of the tested figure itself moves, so its box from the last pass no longer
        // holds. The move is timed too.
        still->childAt(3)->setX(++x);
        benchmark::DoNotOptimize(still->hitsBox(Point{5, 100}));
    }
}
BENCHMARK(boxAfterMove);

static void shapeTest(benchmark::State& state) {
    auto stage = crowd(10);
    DisplayObject* still = layerOf(*stage)->childAt(0);
    for (auto _ : state) benchmark::DoNotOptimize(still->hitsShape({15, 110}));
}
BENCHMARK(shapeTest);

static void listing(benchmark::State& state) { // the draw list of 200 characters
    auto stage = crowd(200);
    DrawList list;
    for (auto _ : state) {
        // Emptied first, so the list keeps the length of one frame.
        list.commands.clear();
        stage->render(list, {}, {});
        benchmark::DoNotOptimize(list.commands.data());
    }
}
BENCHMARK(listing)->Unit(benchmark::kMicrosecond);
