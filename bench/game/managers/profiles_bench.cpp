#include "engine/ShellApi.h"
#include "game/managers/LongTermMemoryManager.h"
#include "game/managers/ProfileManager.h"
#include "platform/base/Loop.h"
#include "platform/files/places.h"

#include <benchmark/benchmark.h>
#include <filesystem>
#include <fmt/format.h>
#include <unistd.h>

using namespace game;

namespace {
void playThrough(ProfileData& player) { // all six islands, to the last star
    for (int island = 0; island < 6; ++island) {
        const std::string name = fmt::format("island{}", island);
        for (int i = 0; i < 334; ++i) player.events[name].push_back(fmt::format("something_happened_{}", i));
        for (int i = 0; i < 84; ++i) player.items[name].push_back(fmt::format("some_item_{}", i));
    }
    for (int i = 0; i < 30; ++i) {
        auto look = make<PlayerLook>();
        look->hair = look->shirt = look->pants = look->mouth = fmt::format("part_{}", i);
        player.closetLooks.push_back(look);
    }
}
} // namespace

static void saveInAFrame(benchmark::State& state) { // what the game thread does of it
    const auto folder = std::filesystem::temp_directory_path() / fmt::format("bench-{}", getpid());
    setUserFolder(folder);
    auto shellApi = make<ShellApi>();
    shellApi->addManager(make<LongTermMemoryManager>());
    auto profiles = shellApi->addManager(make<ProfileManager>());
    playThrough(*profiles->active());
    for (auto _ : state) {
        ++profiles->active()->coins;
        profiles->save();
        Loop::pass();
        state.PauseTiming();
        LocalStore::writeAll();
        Loop::pass();
        state.ResumeTiming();
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(saveInAFrame)->Unit(benchmark::kMillisecond);
