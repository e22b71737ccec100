/*
 * Measures what a save costs the calling thread with one or six filled profiles, and a CRC-32 over
 * 450,000 bytes to set beside it. Each iteration changes a profile, saves and passes the loop
 * once. The writing that follows runs while the timing is paused.
 */
#include "engine/ShellApi.h"
#include "game/managers/LongTermMemoryManager.h"
#include "game/managers/ProfileManager.h"
#include "platform/base/Loop.h"
#include "platform/files/places.h"

#include <benchmark/benchmark.h>
#include <filesystem>
#include <fmt/format.h>
#include <thread>
#include <unistd.h>
#include <zlib.h>

using namespace game;

namespace {
// Appends 2004 events, 504 items and 30 looks in all. A second call for the same profile would
// append them again.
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

// What the game's thread does to save one or six children. Compare it with the checksum of as many bytes.
static void saveInAFrame(benchmark::State& state) {
    // The process id keeps runs at the same time from sharing a folder, which each removes at its
    // end.
    const auto folder = std::filesystem::temp_directory_path() / fmt::format("bench-{}", getpid());
    setUserFolder(folder);
    auto shellApi = make<ShellApi>();
    shellApi->addManager(make<LongTermMemoryManager>());
    auto profiles = shellApi->addManager(make<ProfileManager>());
    playThrough(*profiles->active());
    // Starts at 1 because the active profile is the first child: an argument of 6 creates five
    // more.
    for (int child = 1; child < state.range(0); ++child) playThrough(*profiles->create(fmt::format("child{}", child)));
    for (auto _ : state) {
        // Makes the data differ from those of the save before.
        ++profiles->active()->coins;
        profiles->save();
        Loop::pass();
        state.PauseTiming();
        LocalStore::writeAll();
        for (int i = 0; i < 3; ++i) { // While a write is under way, the next save would wait for its end.
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Loop::pass();
        }
        state.ResumeTiming();
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(saveInAFrame)->Arg(1)->Arg(6)->Unit(benchmark::kMillisecond);

static void checksumOfSixChildren(benchmark::State& state) {
    constexpr size_t bytesPerChild = 75'000;
    const std::vector<uint8_t> bytes(6 * bytesPerChild, 'x');
    // DoNotOptimize keeps the compiler from dropping a checksum that nothing else reads.
    for (auto _ : state) benchmark::DoNotOptimize(crc32_z(0, bytes.data(), bytes.size()));
}
BENCHMARK(checksumOfSixChildren)->Unit(benchmark::kMillisecond);
