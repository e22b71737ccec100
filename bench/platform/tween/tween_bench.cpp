/*
 * Times tweens in two situations: a frame in which 1000 cards move in two fields each, and the
 * start of one more tween while 300 are under way.
 */
#include "platform/tween/Tweening.h"

#include <benchmark/benchmark.h>

using namespace platform;

namespace {

struct Card : Object {
    Watched x, y;
};
// These are the names by which the tweens below address the fields.
void describe(ClassOf<Card>& c) { c.field("x", &Card::x).field("y", &Card::y); }

// One frame of 1000 moving cards.
void frameOfTweens(benchmark::State& state) {
    registerClasses<Card>();
    std::vector<Ref<Card>> cards;
    std::vector<Ref<Tweening>> tweens;
    for (int i = 0; i < 1000; ++i) {
        cards.push_back(make<Card>());
        // Lasts so long that it does not end while it is measured.
        tweens.push_back(Tweening::to(cards.back(), 1e9, {{"x", 100}, {"y", 50}}));
    }
    for (auto _ : state)
        for (auto& tween : tweens) tween->advance(1. / 60);
}
BENCHMARK(frameOfTweens)->Unit(benchmark::kMicrosecond);

void startingATween(benchmark::State& state) { // while 300 others move
    registerClasses<Card>();
    std::vector<Ref<Card>> cards;
    std::vector<Ref<Tweening>> tweens;
    for (int i = 0; i < 300; ++i) {
        cards.push_back(make<Card>());
        tweens.push_back(Tweening::to(cards.back(), 1e9, {{"x", 100}}));
        tweens.back()->advance(1);
    }
    for (auto _ : state) {
        Turn frame;
        // The first card is still being moved in x by its long tween, so the new one meets a field
        // already in use.
        Tweening::to(cards[0], 1, {{"x", 100}, {"y", 50}})->advance(1. / 60);
    }
}
BENCHMARK(startingATween);

} // namespace
