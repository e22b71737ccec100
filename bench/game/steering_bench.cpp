/*
 * Measures an engine step for entities that follow a looping path between two points. The scene
 * gets its systems first, then each entity its motion control and its path, and the timed loop
 * does nothing but update.
 */
#include "engine/ShellApi.h"
#include "engine/managers/GroupManager.h"
#include "game/systems/motion/MotionControlBaseSystem.h"
#include "game/systems/motion/MoveToTargetSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "platform/display/Clip.h"

#include <benchmark/benchmark.h>

using namespace game;

// One motion step of things that walk to and fro.
static void steeringEntities(benchmark::State& state) {
    Turn turn;
    const Ref<Engine> engine = make<Engine>();
    const Ref<ShellApi> shell = make<ShellApi>();
    shell->viewportWidth = 960;
    shell->viewportHeight = 640;
    const Ref<Group> scene = shell->addManager(make<GroupManager>(engine))->create<Group>();
    const Ref<Container> layer = make<Container>();
    scene->addSystem<MotionControlBaseSystem>();
    scene->addSystem<MoveToTargetSystem>();
    for (int64_t i = 0; i < state.range(0); ++i) {
        const Ref<Entity> entity = EntityUtils::createMovingEntity(scene, make<Clip>(), layer);
        entity->add<MotionControlBase>(800, true);
        entity->get<Motion>()->maxVelocity = {300, 300};
        // Each entity walks on a line of its own: number 5 goes between (800, 5) and (0, 5). At
        // 300 a second a leg takes at least 80 steps.
        const double y = static_cast<double>(i);
        MotionUtils::followPath(entity, {{800, y}, {0, y}}, {.loop = true});
    }
    for (auto _ : state) engine->update(1. / 30);
}
BENCHMARK(steeringEntities)->Arg(200)->Unit(benchmark::kMicrosecond);
