#include "platform/sound/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <benchmark/benchmark.h>

#include <atomic>
#include <chrono>
#include <fstream>
#include <iterator>
#include <thread>

using namespace platform;

namespace {

struct Keeper : Object {
    Ref<Sound> sound;
    void keep(const Ref<Sound>& decoded) { sound = decoded; }
};

void rest() { std::this_thread::sleep_for(std::chrono::milliseconds(1)); }

// One second of 32 sounds at once, each with its own volume and pan. CPU time in ms / 10 is the share of a core in
// percent: at most 5.
void mix32Sounds(benchmark::State& state) {
    SDL_setenv("SDL_AUDIODRIVER", "disk", 1); // as fast as it can, into nothing
    SDL_setenv("SDL_DISKAUDIOFILE", "/dev/null", 1);
    SDL_setenv("SDL_DISKAUDIODELAY", "0", 1);
    std::ifstream in("tests/platform/sound/tone.mp3", std::ios::binary);
    if (!in) return state.SkipWithError("Start the benchmarks in the project's folder.");
    auto keeper = make<Keeper>();
    Sound::decode({std::istreambuf_iterator<char>(in), {}}, {keeper.get(), &Keeper::keep});
    for (; !keeper->sound; rest()) Loop::runDue();
    std::vector<Ref<SoundChannel>> channels;
    for (int i = 0; i < 32; ++i)
        channels.push_back(keeper->sound->play({.loops = loopForever, .volume = 0.1 + i * 0.02, .pan = i / 16.0 - 1}));

    static std::atomic<int> frames;
    Mix_SetPostMix([](void*, Uint8*, int length) { frames += length / 4; }, nullptr);
    for (auto _ : state)
        for (frames = 0; frames < 44100;) rest();
    Mix_SetPostMix(nullptr, nullptr);
    for (auto& channel : channels) channel->stop();
}
BENCHMARK(mix32Sounds)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

} // namespace
