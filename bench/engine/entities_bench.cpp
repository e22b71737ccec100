// Ten thousand entities that move, turn and are seen.

#include "engine/components/Display.h"
#include "engine/systems/MotionSystem.h"
#include "engine/systems/RenderSystem.h"
#include "game/systems/motion/PositionSmoothingSystem.h"
#include "platform/display/Clip.h"
#include "vessa/Engine.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

// Acts as the group of its own entities and holds the engine and the stage they share, so one
// reference keeps the whole scene.
struct Field : GroupBase {
    Ref<Engine> engine = make<Engine>();
    Ref<Container> stage = make<Container>();

    explicit Field(int64_t entities, bool turning) {
        for (int64_t i = 0; i < entities; ++i) {
            Ref<Clip> art = make<Clip>();
            art->drawing().beginFill(0xFF0000).rectangle(-10, -5, 20, 10).endFill();
            stage->add(art.get());
            Ref<Entity> entity = make<Entity>();
            entity->group = this;
            entity->add<Display>(art.get(), stage);
            // A grid of a hundred columns. The division is one of integers, so entity 250 stands
            // in row 2 at x 450, y 12.
            entity->add<Spatial>(double(i % 100) * 9, double(i / 100) * 6);
            Motion* motion = entity->add<Motion>();
            motion->velocity = {10, 5};
            if (turning) motion->rotationVelocity = 90;
            engine->addEntity(entity);
        }
        engine->addSystem(make<MotionSystem>(), SystemPriorities::move);
        engine->addSystem(make<PositionSmoothingSystem>(), SystemPriorities::preRender);
        engine->addSystem(make<RenderSystem>(), SystemPriorities::render);
    }
};

void movingEntities(benchmark::State& state) {
    Turn turn;
    Ref<Field> field = make<Field>(state.range(0), state.range(1));
    // The extra nanosecond keeps rounding from leaving the time just short of 1/30 s.
    for (auto _ : state) field->engine->update(1. / 30 + 1e-9); // one motion step each
    // Inverted, the rate is time divided by iterations and by this value. The factor 1e-9 turns
    // seconds into nanoseconds: 10,000 entities in 1 ms give 1e-3 / 1e-5 = 100.
    state.counters["ns/entity"] = benchmark::Counter(
        double(state.range(0)) * 1e-9, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
}
BENCHMARK(movingEntities)
    ->Args({10'000, 0})
    ->Args({10'000, 1})
    ->ArgNames({"entities", "turning"})
    ->Unit(benchmark::kMicrosecond);

} // namespace
