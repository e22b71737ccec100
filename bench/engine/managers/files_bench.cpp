// Lists of files as scenes load them: through the file manager, from the storage.

#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/device/NativeFileMethods.h"
#include "engine/managers/FileManager.h"
#include "platform/base/Loop.h"
#include "platform/files/places.h"

#include <benchmark/benchmark.h>
#include <ctime>
#include <filesystem>

using namespace engine;
namespace fs = std::filesystem;

namespace {
const fs::path root = fs::temp_directory_path() / "islands-files-bench";

// Clears what an earlier run left, then writes a thousand XML files of equal text. The returned
// paths are relative to the content folder, which is how loadFiles gets them.
std::vector<std::string> thousandFiles() {
    fs::remove_all(root);
    setContentFolder(root / "content");
    setUserFolder(root / "user");
    std::string text = "<scene>";
    for (int i = 0; i < 40; ++i) text += "<thing id='a" + std::to_string(i) + "' x='17'>Hello</thing>";
    text += "</scene>";
    std::vector<std::string> paths;
    for (int i = 0; i < 1000; ++i) {
        paths.push_back("data/scenes/family/" + std::to_string(i) + ".xml");
        writeNativeFile(root / "content" / paths.back(), {reinterpret_cast<uint8_t*>(text.data()), text.size()},
                        Flush::No);
    }
    return paths;
}

double worked() { // milliseconds of this thread: what other programs take doesn't count
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}
} // namespace

static void thousandFilesOfAScene(benchmark::State& state) {
    const auto paths = thousandFiles();
    AppConfig::mobile = true;
    auto shellApi = make<ShellApi>();
    auto files = shellApi->addManager(make<FileManager>());
    files->setNativeMethods(make<NativeFileMethods>());

    double longest = 0;
    // Drives the loop in frames of 1/60 s until the load is over. The first reading precedes
    // loadFiles, so that call counts towards the first frame. A pass of 5 ms is followed by about
    // 11.7 ms of idling.
    const auto load = [&] {
        double begin = worked();
        const Done done = files->loadFiles(paths);
        while (!done.isOver()) {
            Loop::pass();
            const double took = worked() - begin;
            longest = std::max(longest, took);
            Loop::idle(1000.0 / 60 - took);
            // Read again after idling, so that work done meanwhile isn't charged to the next
            // frame.
            begin = worked();
        }
    };
    load(); // each file is copied into the storage
    // The exchange also resets the maximum, so the counter below covers the timed loads alone.
    state.counters["first longest frame"] = std::exchange(longest, 0);
    for (auto _ : state) {
        files->clearCache();
        load();
    }
    state.counters["longest frame ms"] = longest;
    // The flag is static and would stay set for benchmarks that run later in this process.
    AppConfig::mobile = false;
}
BENCHMARK(thousandFilesOfAScene)->Unit(benchmark::kMillisecond)->UseRealTime();
