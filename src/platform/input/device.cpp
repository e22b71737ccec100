#include "platform/input/device.h"

#include "platform/base/owned.h"
#include "platform/base/trace.h"
#include "platform/base/workers.h"
#include "platform/data/ascii.h"

#include <SDL_misc.h>
#include <SDL_video.h>
#include <algorithm>
#include <fstream>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

namespace platform {

MemoryUse memoryUse() {
    size_t all = 0, resident = 0, shared = 0; // Counted in pages.
    std::ifstream("/proc/self/statm") >> all >> resident >> shared;
    const auto heap = mallinfo2();
    return {heap.uordblks + heap.hblkhd, (resident - shared) * size_t(sysconf(_SC_PAGESIZE)), heap.fordblks};
}

// Memory that is new to the process costs a page fault for every thousand pixels, which can take far longer than
// painting them. So the heap keeps freed bitmaps for the next ones, up to what a large scene with a popup needs.
static constexpr size_t heapReserve = 168 << 20;
static constexpr size_t largestBlock = 32 << 20; // Larger ones are mapped separately; malloc allows no more.

void tuneAllocator() {
    mallopt(M_MMAP_THRESHOLD, largestBlock);
    mallopt(M_TRIM_THRESHOLD, heapReserve + largestBlock);
    mallopt(M_ARENA_MAX, 1); // All threads draw on the one reserve.
}

// Blocks that are freed at once grow the heap. They are few, because the header of each rules out a huge page.
// Populating a page leaves its content alone, so the game may use the heap meanwhile.
void prefaultHeap() {
    constexpr size_t hugePage = 2 << 20, blockSize = largestBlock - 2 * hugePage;
    std::vector<Owned<void, std::free>> blocks;
    std::vector<void*> pages;
    while (blocks.size() < heapReserve / blockSize) {
        const auto start = reinterpret_cast<uintptr_t>(blocks.emplace_back(std::malloc(blockSize)).get());
        for (size_t offset = 0; offset < blockSize; offset += hugePage)
            pages.push_back(reinterpret_cast<void*>((start + offset) / hugePage * hugePage));
    }
    for (void* page : pages) madvise(page, hugePage, MADV_HUGEPAGE); // A failure here or below costs only speed.
    inBackground([pages = std::move(pages)] {
        for (void* page : pages) madvise(page, hugePage, MADV_POPULATE_WRITE);
    });
}

void trimHeap() {
    if (mallinfo2().fordblks > heapReserve + largestBlock) malloc_trim(heapReserve);
}

double screenDensity() {
    float density = 0;
    return SDL_GetDisplayDPI(0, &density, nullptr, nullptr) == 0 ? density : 0;
}

bool openInBrowser(const std::string& address) {
    const std::string start = toLower(address.substr(0, 8));
    const bool web = start.starts_with("http://") || start == "https://";
    const bool plain = std::all_of(address.begin(), address.end(), [](unsigned char c) { return c > ' ' && c != 127; });
    if (web && plain && SDL_OpenURL(address.c_str()) == 0) return true;
    trace("Not opened: {}", address);
    return false;
}

} // namespace platform
