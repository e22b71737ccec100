// What the player feels of loading: how long it takes, and the longest frame meanwhile.

#include "platform/base/Loop.h"
#include "platform/files/Load.h"
#include "platform/files/places.h"
#include "platform/files/zip.h"

#include <benchmark/benchmark.h>
#include <chrono>
#include <filesystem>
#include <zip.h>

using namespace platform;
namespace fs = std::filesystem;

namespace {
// Lies in the system's temporary folder and stays there after the run; the next run writes over
// it.
const fs::path root = fs::temp_directory_path() / "islands-bench";

// Frames at 60 a second as long as `condition` holds; gives the longest, in milliseconds.
template <class F> double framesWhile(F&& condition) {
    using Time = std::chrono::steady_clock;
    double longest = 0;
    while (condition()) {
        const auto begin = Time::now();
        // Only the pass is measured, not the wait after it, so an idle frame does not look long.
        Loop::pass();
        const double took = std::chrono::duration<double, std::milli>(Time::now() - begin).count();
        longest = std::max(longest, took);
        // Waits for what is left of 16.7 ms: a pass of 4 ms leaves 12.7. A pass longer than a
        // frame gives a negative number.
        Loop::idle(1000.0 / 60 - took);
    }
    return longest;
}

// Each completed load starts the next one, so the number of calls to next() from outside sets how
// many loads are under way together.
struct List : Object { // as a group of loaders does it: so many at a time
    int started = 0, loaded = 0, all;
    explicit List(int files) : all(files) {}
    void next() {
        // The last loads to complete find nothing left to start.
        if (started == all) return;
        // Files 0, 3, 6 and so on are read raw, the other two thirds as elements.
        auto load = make<Load>(started % 3 ? Load::Element : Load::Raw, "app:/" + std::to_string(started) + ".xml");
        // Counted before start(), so a next() that ran during the start would take the following
        // file.
        ++started;
        load->complete.add(this, [this] { ++loaded, next(); });
        load->start();
    }
};

void makeFiles(int count) {
    static bool made = false;
    // Only the first call in a process has an effect, and its count decides how many files there
    // are; a later call with a larger count adds none.
    if (std::exchange(made, true)) return;
    setContentFolder(root / "content");
    setUserFolder(root / "user");
    fs::create_directories(root / "content");
    std::string text = "<scene>";
    for (int i = 0; i < 40; ++i) text += "<thing id='a" + std::to_string(i) + "' x='17'>Hello</thing>";
    text += "</scene>";
    for (int i = 0; i < count; ++i)
        writeNativeFile(root / "content" / (std::to_string(i) + ".xml"),
                        {reinterpret_cast<uint8_t*>(text.data()), text.size()}, Flush::No);
}
} // namespace

static void thousandSmallFiles(benchmark::State& state) {
    makeFiles(1000);
    double longest = 0;
    for (auto _ : state) {
        auto list = make<List>(1000);
        // Puts 3 or 1000 loads under way; the rest follow as these complete.
        for (int i = 0; i < state.range(0); ++i) list->next();
        longest = std::max(longest, framesWhile([&] { return list->loaded < 1000; }));
    }
    state.counters["longest frame ms"] = longest;
}
// Measured by the clock on the wall, because the waits between frames belong to what the player
// feels.
BENCHMARK(thousandSmallFiles)->ArgName("at once")->Arg(3)->Arg(1000)->Unit(benchmark::kMillisecond)->UseRealTime();

namespace {
// Holds the flag that the frame loop waits for, set when a result arrives without an error.
struct Package : Object {
    bool done = false;
    void unpacked(Unpacked& result) { done = result.error.empty(); }
};

const Bytes& package() { // 100 MB in 2,000 files, half as large when packed
    // Built on the first call and kept, so both package benchmarks use the same archive.
    static const Bytes packed = [] {
        makeFiles(0);
        const std::string path = root / "package.zip";
        zip_t* zip = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
        // Must live until zip_close: the sources below only point into these strings, and the last
        // argument, 0, leaves their memory to us.
        std::vector<std::string> contents(2000, std::string(50'000, 0));
        uint32_t noise = 1;
        for (int i = 0; i < 2000; ++i) {
            // Keeps the top four bits of a 32-bit number that wraps around, so a byte has one of
            // 16 values and packs to about half.
            for (char& c : contents[i]) c = static_cast<char>((noise = noise * 1664525 + 1013904223) >> 28);
            // Fifty files to a folder: number 120 becomes data/2/120.xml.
            const std::string name = "data/" + std::to_string(i / 50) + "/" + std::to_string(i) + ".xml";
            zip_file_add(zip, name.c_str(), zip_source_buffer(zip, contents[i].data(), contents[i].size(), 0), 0);
        }
        // libzip writes the archive here, so the file can be read only afterwards.
        zip_close(zip);
        return *readNativeFile(path);
    }();
    return packed;
}
} // namespace

static void largePackage(benchmark::State& state) {
    const Bytes& packed = package();
    double longest = 0;
    for (auto _ : state) {
        auto receiver = make<Package>();
        // Each pass hands over a copy of its own, and that copying is part of the time. The filter
        // accepts all names.
        unpack(std::make_shared<Bytes>(packed), "app-storage:/", [](std::string_view) { return true; },
               {receiver.get(), &Package::unpacked});
        longest = std::max(longest, framesWhile([&] { return !receiver->done; }));
    }
    state.counters["longest frame ms"] = longest;
}
BENCHMARK(largePackage)->Unit(benchmark::kMillisecond)->UseRealTime();

static void largePackageByUnzip(benchmark::State& state) { // to compare with
    package();
    // With -o, unzip overwrites the files of the last pass instead of asking.
    const std::string command = "unzip -qo " + (root / "package.zip").string() + " -d " + (root / "unzipped").string();
    for (auto _ : state)
        if (std::system(command.c_str())) return state.SkipWithError("there is no unzip here");
}
BENCHMARK(largePackageByUnzip)->Unit(benchmark::kMillisecond)->UseRealTime();
