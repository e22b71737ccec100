// Fuzzes the clip parser with mutated files for a given time:
//
//     fuzz-clip SECONDS [FIRST-SEED] [CLIP…]
//
// Each attempt is determined by its seed. An input that crashes or hangs the parser is reported and saved as
// fuzz-clip.swf. Run it in a build with the sanitizers.

#include "../../tests/support/clip_parts.h"
#include "platform/clip/reader.h"
#include "platform/display/Clip.h"
#include "platform/display/snapshot.h"
#include "platform/files/files.h"

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <random>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace platform;

namespace {
using Clock = std::chrono::steady_clock;

double secondsSince(Clock::time_point start) { return std::chrono::duration<double>(Clock::now() - start).count(); }

class Mutator {
public:
    Mutator(const std::vector<File>& seeds, uint32_t number) : seeds_(seeds), random_(number) {}

    File make() {
        File file = any();
        for (int changes = 1 << below(5); changes; --changes) change(file);
        return file;
    }

private:
    size_t below(size_t count) { return random_() % count; }
    const File& any() { return seeds_[below(seeds_.size())]; }

    void change(File& file) {
        if (file.size() < 16) return;
        const size_t at = below(file.size()), length = std::min(file.size() - at, size_t{1} << below(10));
        const auto place = file.begin() + static_cast<ptrdiff_t>(at);
        constexpr uint8_t boundaryValues[] = {0, 1, 0x3F, 0x40, 0x7F, 0x80, 0xFE, 0xFF};
        switch (below(8)) {
        case 0: *place ^= static_cast<uint8_t>(1 << below(8)); break;
        case 1: *place = static_cast<uint8_t>(random_()); break;
        case 2: *place = boundaryValues[below(std::size(boundaryValues))]; break;
        case 3:
            std::fill_n(place, std::min<size_t>(length, 4), boundaryValues[below(std::size(boundaryValues))]);
            break;
        case 4: file.erase(place, place + static_cast<ptrdiff_t>(length)); break;
        case 5: {
            const File part(place, place + static_cast<ptrdiff_t>(length));
            file.insert(file.begin() + static_cast<ptrdiff_t>(below(file.size())), part.begin(), part.end());
            break;
        }
        case 6: std::swap(*place, file[below(file.size())]); break;
        default: {
            const File& other = any();
            const size_t from = below(other.size()), count = std::min(length, other.size() - from);
            std::copy_n(other.begin() + static_cast<ptrdiff_t>(from), count, place);
        }
        }
    }

    const std::vector<File>& seeds_;
    std::mt19937 random_;
};

// Exercises a clip as the game would: steps through frames, renders them and runs a hit test.
void use(const SharedClip& definition) {
    Turn turn;
    const auto picture = make<Surface>(100, 50);
    const auto clip = make<Clip>(definition);
    for (int frame = 1; frame <= std::min(clip->totalFrames(), 5); ++frame) {
        clip->gotoAndStop(frame);
        drawInto(*picture, *clip, {}, {.quality = Quality::Medium});
        clip->hitsShape({5, 5});
    }
}

// Returns when the time is over; a fault ends the process.
void read(const std::vector<File>& seeds, double seconds, uint32_t& number) {
    const auto start = Clock::now();
    uint32_t good = 0;
    double slowest = 0;
    const uint32_t first = number;
    uint32_t slow = number;
    for (; secondsSince(start) < seconds; ++number) {
        const File file = Mutator(seeds, number).make();
        const auto begun = Clock::now();
        std::string error;
        if (const SharedClip clip = readClip(file, error)) use(clip), ++good;
        if (const double time = secondsSince(begun); time > slowest) slowest = time, slow = number;
        constexpr double hanging = 20;
        if (slowest > hanging) std::abort();
    }
    std::printf("%u files, %u of them readable; seed %u took longest, %.3f s\n", number - first, good, slow, slowest);
}
} // namespace

int main(int count, char** words) {
    const double seconds = count > 1 ? std::atof(words[1]) : 10;
    std::vector<File> seeds{richClip()};
    for (int i = 3; i < count; ++i) seeds.push_back(readNativeFile(words[i]).value_or(File()));

    // The parser runs in a child process, so that the parent can report the seed of a crash.
    void* shared = mmap(nullptr, sizeof(uint32_t), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    auto& number = *new (shared) uint32_t(count > 2 ? std::atoi(words[2]) : 1);
    const pid_t reader = fork();
    if (reader == 0) {
        read(seeds, seconds, number);
        return 0;
    }
    int result = 0;
    waitpid(reader, &result, 0);
    if (result == 0) return 0;
    const File file = Mutator(seeds, number).make();
    writeNativeFile("fuzz-clip.swf", file, Flush::No);
    std::printf("seed %u crashes the parser: see fuzz-clip.swf\n", number);
    return 1;
}
