/*
 * Times an entity engine: a frame of three systems, the same steps over plain vectors for
 * comparison, the lookup of a component, and entities that come and go. The components are plain
 * numbers, a node type names the components it needs, and the step() overloads do the work on a
 * node. Both frame benchmarks run those overloads, so the difference between them is what the
 * engine adds.
 */
#include "../allocations.h"
#include "vessa/Engine.h"
#include "vessa/GameSystem.h"

#include <benchmark/benchmark.h>

using namespace vessa;

namespace {
struct Place : Component {
    double x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1;
};
struct Speed : Component {
    double x = 30, y = 10, maximum = 100;
};
struct Art : Component {
    double x = 0, y = 0, alpha = 1;
};
struct MoveNode : Node {
    Slot<Place> place;
    Slot<Speed> speed;
};
struct DrawNode : Node {
    Slot<Place> place;
    Slot<Art> art;
};
struct FadeNode : Node {
    Slot<Art> art;
};

void step(MoveNode& node, double time) {
    // At a speed of 30, a frame of 0.016 moves x by 0.48.
    node.place->x += node.speed->x * time;
    node.place->y += node.speed->y * time;
}
void step(DrawNode& node, double) {
    node.art->x = node.place->x;
    node.art->y = node.place->y;
}
// Alpha starts at 1 and is capped there, so the value stays the same while the work is still done.
void step(FadeNode& node, double time) { node.art->alpha = std::min(1., node.art->alpha + time); }

// The type of the node picks the step() overload, so one class serves as all three systems.
template <class N> class Stepper : public GameSystem<N> {
    void updateNode(N& node, double time) override { step(node, time); }
};

struct Group : GroupBase {};

struct World {
    // Declared first, so it is there before the engine and the entities are made and goes after
    // them.
    Turn turn;
    Ref<Engine> engine = make<Engine>();
    Ref<Group> group = make<Group>();

    // Each entity gets all three components and so fits all three node types: 1,000 entities make
    // 3,000 nodes.
    explicit World(int64_t entities) {
        for (int64_t i = 0; i < entities; ++i) {
            auto entity = make<Entity>();
            entity->group = group;
            entity->add<Place>();
            entity->add<Speed>();
            entity->add<Art>();
            engine->addEntity(entity);
        }
    }
};

// Collects pointers to the engine's own nodes, which are good only as long as the engine keeps its
// lists.
template <class N> std::vector<N*> plain(Engine& engine) {
    std::vector<N*> all;
    for (N& node : engine.getNodeList<N>()) all.push_back(&node);
    return all;
}
template <class N> void walk(const std::vector<N*>& nodes, double time) {
    for (N* node : nodes)
        if (!node->entity->isSleeping()) step(*node, time);
}
} // namespace

static void frameOfThreeSystems(benchmark::State& state) {
    World world(state.range(0));
    world.engine->addSystem(make<Stepper<MoveNode>>(), 1);
    world.engine->addSystem(make<Stepper<DrawNode>>(), 2);
    world.engine->addSystem(make<Stepper<FadeNode>>(), 3);
    // One update goes ahead, so what is set up only once is not counted among the allocations.
    world.engine->update(0.016);
    const int64_t before = allocations();
    int64_t frames = 0;
    for (auto _ : state) {
        world.engine->update(0.016);
        ++frames;
    }
    state.counters["allocations"] = static_cast<double>(allocations() - before) / static_cast<double>(frames);
}
BENCHMARK(frameOfThreeSystems)->Arg(1'000)->Arg(100'000)->Unit(benchmark::kMicrosecond);

static void sameOverVectors(benchmark::State& state) {
    World world(state.range(0));
    // Holds the three lists for the whole run, so the nodes behind the pointers below stay in
    // place.
    auto keep = std::tuple(world.engine->getNodeList<MoveNode>(), world.engine->getNodeList<DrawNode>(),
                           world.engine->getNodeList<FadeNode>());
    const auto moves = plain<MoveNode>(*world.engine);
    const auto draws = plain<DrawNode>(*world.engine);
    const auto fades = plain<FadeNode>(*world.engine);
    for (auto _ : state) {
        walk(moves, 0.016);
        walk(draws, 0.016);
        walk(fades, 0.016);
        // Makes the compiler treat the written values as used, so it cannot drop or merge the
        // steps.
        benchmark::ClobberMemory();
    }
}
BENCHMARK(sameOverVectors)->Arg(1'000)->Arg(100'000)->Unit(benchmark::kMicrosecond);

// Each number makes a component type of its own.
template <int> struct ScanlineRasterizer : Component {};
template <int... n> static void fill(Entity& entity, std::integer_sequence<int, n...>) {
    (entity.add<ScanlineRasterizer<n>>(), ...);
}

static void getOneOfTwenty(benchmark::State& state) {
    auto entity = make<Entity>();
    // Nineteen types and the Place below make twenty.
    fill(*entity, std::make_integer_sequence<int, 19>());
    entity->add<Place>(); // the last, which takes longest
    for (auto _ : state) benchmark::DoNotOptimize(entity->get<Place>()->x);
}
BENCHMARK(getOneOfTwenty);

// Needs a rasterizer besides the Place. The entities of the benchmark below have none, so they
// match none of these lists.
template <int n> struct FillerNode : Node {
    Slot<Place> place;
    Slot<ScanlineRasterizer<n>> filler;
};
template <int... n> static auto lists(Engine& engine, std::integer_sequence<int, n...>) {
    return std::tuple(engine.getNodeList<FillerNode<n>>()...);
}

static void entitiesComeAndGo(benchmark::State& state) { // past the node classes of a full scene
    World world(0);
    // Held until the end, so the engine has 200 lists that do not fit besides the two that do.
    auto many = lists(*world.engine, std::make_integer_sequence<int, 200>());
    auto own = std::tuple(world.engine->getNodeList<MoveNode>(), world.engine->getNodeList<DrawNode>());
    for (auto _ : state) {
        Turn turn;
        auto entity = make<Entity>();
        entity->add<Place>();
        entity->add<Speed>();
        entity->add<Art>();
        world.engine->addEntity(entity);
        world.engine->removeEntity(entity);
        // Part of each pass, so work that the engine leaves for its next update is timed as well.
        world.engine->update(0);
    }
}
BENCHMARK(entitiesComeAndGo);
