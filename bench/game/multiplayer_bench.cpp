// The level is the tests' fixture, whose assertions must still run without a test runner.
#define DOCTEST_CONFIG_DISABLE
#include <cstdlib>
#include <doctest/doctest.h>
#undef REQUIRE
#define REQUIRE(...) ((__VA_ARGS__) ? void() : std::abort())

#include "support/sharedLevel.h"
#include "support/traces.h"
#include "vessa/SystemPriorities.h"

#include <benchmark/benchmark.h>
#include <ctime>

namespace {

double threadMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

// Notes when the systems up to its priority have run.
template <int afterPriority> struct Stopwatch : vessa::System {
    Stopwatch() : System(afterPriority) {}
    void update(double) override { reading = threadMilliseconds(); }
    double reading = 0;
};

// Thirty players who walk to and fro.
struct CrowdedLevel : Traces, SharedLevel {
    static constexpr int players = 30;
    CrowdedLevel() {
        share();
        for (int i = 0; i < players; ++i) admit(std::to_string(i));
    }
    KeyedObject stateAt(double seconds) {
        KeyedObject state = KeyedObject().putLong("T", stateTime += 100);
        for (int i = 0; i < players; ++i) {
            const double phase = std::fmod(seconds + i * 0.13, 4), direction = phase < 2 ? 1 : -1;
            const Point place{200 + i * 20 + 400 * std::min(phase, 4 - phase), position().y};
            KeyedObject update = KeyedObject().putLong("t", stateTime).putLong("R", stateTime);
            game::putMovement(update, {.position = place,
                                       .velocity = {400 * direction, 0},
                                       .target = place + Point{100 * direction, 0},
                                       .moveToTarget = true,
                                       .moveTime = 0.1});
            state.putObject("U_" + std::to_string(i), update);
        }
        return state;
    }
};

// CPU time per frame. "receive" is the event loop, which also polls the sockets of the server and of the other thirty
// clients; "apply" is all systems from the state playback to the player system; "update" is all systems of the scene.
void thirtyRemotePlayers(benchmark::State& state) {
    using namespace vessa::SystemPriorities;
    CrowdedLevel level;
    const auto before = level.scene()->addSystem<Stopwatch<preUpdate>>();
    const auto after = level.scene()->addSystem<Stopwatch<postUpdate>>();
    double receive = 0, apply = 0, whole = 0;
    std::vector<double> costs;
    int frame = 0;
    const auto runFrame = [&] {
        if (frame % 6 == 0) level.rooms.server->respond(level.me()->name, "U", level.stateAt(frame / 60.0));
        platform::Clock::step(frame++ % 3 ? 17 : 16);
        const double start = threadMilliseconds();
        platform::Loop::pass();
        const double received = threadMilliseconds();
        level.engine->update(1. / 60);
        whole += threadMilliseconds() - received;
        receive += received - start;
        apply += after->reading - before->reading;
        costs.push_back(received - start + after->reading - before->reading);
    };
    while (frame < 300) runFrame();
    receive = apply = whole = 0;
    costs.clear();
    for (auto _ : state) runFrame();

    std::ranges::sort(costs);
    const auto perFrame = [](double sum) { return benchmark::Counter(sum, benchmark::Counter::kAvgIterations); };
    state.counters["receive_ms"] = perFrame(receive);
    state.counters["apply_ms"] = perFrame(apply);
    state.counters["both_p99_ms"] = costs[costs.size() * 99 / 100];
    state.counters["update_ms"] = perFrame(whole);
    state.counters["walking"] =
        static_cast<double>(std::ranges::count_if(level.shared->allSFPlayers(), [](auto& player) {
            return player->template get<engine::Motion>()->velocity.x != 0;
        }));
}
BENCHMARK(thirtyRemotePlayers)->Iterations(1200)->Unit(benchmark::kMillisecond);

// How closely a character follows its owner's walks, runs and jumps when states come late and in bursts. The argument
// is 1 on a touch device.
void delayedStates(benchmark::State& state) {
    const Traces quiet;
    EchoLevel level(static_cast<SharedLevel::Device>(state.range(0)), 7);
    double worst = 0;
    for (auto _ : state) {
        level.move();
        worst = std::max(worst, level.distance());
    }
    state.counters["worst_end_px"] = worst;
    state.counters["jumps_beyond_100px"] = level.jumps - level.needlessJumps;
    state.counters["jumps_within_100px"] = level.needlessJumps;
}
BENCHMARK(delayedStates)->Arg(0)->Arg(1)->Iterations(60)->Unit(benchmark::kMillisecond);

} // namespace
