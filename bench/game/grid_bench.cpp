/*
 * Measures a frame of a two-row grid in which 14 pooled entities serve 40 or 1000 slots. Each
 * iteration moves the scroll ratio, turns round at either end and updates the engine. The largest
 * size of the active pool is reported beside the time.
 */
#include "engine/ShellApi.h"
#include "engine/managers/GroupManager.h"
#include "game/creators/ui/GridScrollableCreator.h"
#include "game/systems/ui/GridScrollingSystem.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"

#include <benchmark/benchmark.h>

using namespace game;

// One frame of a grid that scrolls to and fro. Twelve cards fit the frame; the pool holds one column more.
static void scrollingGrid(benchmark::State& state) {
    Turn turn;
    const Ref<Engine> engine = make<Engine>();
    const Ref<ShellApi> shell = make<ShellApi>();
    const Ref<Group> view = shell->addManager(make<GroupManager>(engine))->create<Group>();
    const Ref<Container> layer = make<Container>();
    const Rectangle card{0, 0, 160, 240};
    const Ref<Entity> entity = GridScrollableCreator::create({0, 0, 960, 510}, card, view, {.rows = 2});
    for (int i = 0; i < 14; ++i)
        GridScrollableCreator::addSlotEntity(entity, EntityUtils::createSpatialEntity(view, make<Clip>(), layer), card);
    const Ref<GridControlScrollable> grid = entity->get<GridControlScrollable>();
    grid->createSlots(static_cast<int>(state.range(0)));

    const Ref<Ratio> ratio = entity->get<Ratio>();
    // The ratio covers the whole length, so this is 50 units as a fraction of it: 0.0125 for a
    // length of 4000.
    double step = 50 / grid->totalLength;
    size_t mostVisible = 0;
    for (auto _ : state) {
        ratio->setDecimal(ratio->decimal() + step);
        // Relies on the ratio stopping at exactly 0 or 1; otherwise the step would keep its
        // direction.
        if (ratio->decimal() == 0 || ratio->decimal() == 1) step = -step;
        engine->update(1. / 60);
        mostVisible = std::max(mostVisible, entity->get<EntityPoolComponent>()->pool.getPool("active")->size());
    }
    state.counters["entities"] = static_cast<double>(mostVisible);
}
BENCHMARK(scrollingGrid)->Arg(40)->Arg(1000)->Unit(benchmark::kMicrosecond);
