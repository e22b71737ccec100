/*
 * Measures dispatching a signal to zero, one and ten listeners, and adding and removing one.
 */
#include "platform/base/Signal.h"

#include <benchmark/benchmark.h>

using namespace platform;

namespace {
struct Ear : Object {
    double heard = 0;
    void hear(double number) { heard += number; }
};
} // namespace

static void dispatchToListeners(benchmark::State& state) {
    Signal<double> signal;
    // The signal is given plain pointers; these references keep the listeners alive during the
    // loop.
    std::vector<Ref<Ear>> ears;
    for (int64_t i = 0; i < state.range(0); ++i) {
        ears.push_back(make<Ear>());
        signal.add(ears.back().get(), &Ear::hear);
    }
    for (auto _ : state) signal.dispatch(1);
}
BENCHMARK(dispatchToListeners)->Arg(0)->Arg(1)->Arg(10);

static void addAndRemove(benchmark::State& state) {
    Signal<double> signal;
    auto ear = make<Ear>();
    for (auto _ : state) {
        signal.add(ear.get(), &Ear::hear);
        // Leaves the signal empty again, so each iteration starts alike.
        signal.remove(ear.get(), &Ear::hear);
    }
}
BENCHMARK(addAndRemove);
