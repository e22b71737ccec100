// The level is the tests' fixture, whose assertions must still run without a test runner.
#define DOCTEST_CONFIG_DISABLE
#include <cstdlib>
#include <doctest/doctest.h>
#undef REQUIRE
#define REQUIRE(...) ((__VA_ARGS__) ? void() : std::abort())

#include "game/cards/CardGroup.h"
#include "game/components/ui/Ratio.h"
#include "support/hudLevel.h"
#include "support/traces.h"

#include <benchmark/benchmark.h>
#include <ctime>

namespace {

// A full HD screen and 60 cards. A frame is the update and the painting.
struct InventoryBench : Traces, HudLevel {
    InventoryBench() : HudLevel(TOUCH, {1920, 1080}) {
        enter();
        giveCards(60);
        play(0.1);
    }
    // Returns the main thread's CPU time in milliseconds. On a busy machine that includes the other cores' bands.
    double frame() {
        const double start = threadTime();
        step();
        worstUpdate = std::max(worstUpdate, threadTime() - start);
        stage->paint(pixels);
        return threadTime() - start;
    }
    static double threadTime() {
        timespec now{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
        return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
    }
    bool pageIsComplete() const {
        if (!inventory()->isReady()) return false;
        const auto cards = gridCards();
        return !cards.empty() && std::ranges::all_of(cards, [](const auto& card) {
            return card.second->template get<game::CardItem>()->bitmapWrapper != nullptr;
        });
    }

    platform::Pixels pixels{1920, 1080};
    double worstUpdate = 0;
};

void inventoryFirstPage(benchmark::State& state) {
    InventoryBench level;
    for (auto _ : state) {
        level.hud()->openInventory();
        while (!level.pageIsComplete()) level.step();
        state.PauseTiming();
        level.inventory()->remove();
        level.shell->clearFileCache();
        level.play(0.5);
        state.ResumeTiming();
    }
}
BENCHMARK(inventoryFirstPage)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->Iterations(10);

// Scrolls from end to end in that many frames, over cards that have not been built yet. With 0 the grid stands still.
void inventoryScrolling(benchmark::State& state) {
    InventoryBench level;
    level.openInventory();
    level.frame();
    const auto ratio = level.inventory()->getEntityById(game::Inventory::TABLEAU_ID)->get<game::Ratio>();
    double worst = 0;
    for (auto _ : state) {
        if (state.range(0)) ratio->setDecimal(ratio->decimal() + 1.0 / static_cast<double>(state.range(0)));
        worst = std::max(worst, level.frame());
    }
    state.counters["worst_ms"] = worst;
    state.counters["worst_update_ms"] = level.worstUpdate;
}
BENCHMARK(inventoryScrolling)->Arg(0)->Arg(80)->Arg(1)->Unit(benchmark::kMillisecond)->Iterations(80);

// From its files to its picture, at the scale of two rows and of one, in percent.
void cardBuilding(benchmark::State& state) {
    InventoryBench level;
    const auto cards = level.scene()->addChildGroup(platform::make<game::CardGroup>());
    int index = 0;
    for (auto _ : state) {
        level.shell->clearFileCache();
        const auto view =
            cards->createCardViewByItem(cards, level.scene()->overlayContainer, fmt::format("card{}", index++), "test");
        const platform::Done built = cards->complete(view);
        waitUntil([&] { return built.isOver(); });
        view->bitmapCardBack(game::CardGroup::CARD_BOUNDS, static_cast<double>(state.range(0)) / 100);
        cards->removeGroup(view);
    }
}
BENCHMARK(cardBuilding)->Arg(53)->Arg(114)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->Iterations(60);

} // namespace
