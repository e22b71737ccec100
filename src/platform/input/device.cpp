#include "platform/input/device.h"

#include "platform/base/trace.h"
#include "platform/data/ascii.h"

#include <SDL_misc.h>
#include <SDL_video.h>
#include <algorithm>
#include <fstream>
#include <malloc.h>
#include <unistd.h>

namespace platform {

MemoryUse memoryUse() {
    size_t all = 0, resident = 0, shared = 0; // Counted in pages.
    std::ifstream("/proc/self/statm") >> all >> resident >> shared;
    const auto heap = mallinfo2();
    return {heap.uordblks + heap.hblkhd, (resident - shared) * size_t(sysconf(_SC_PAGESIZE)), heap.fordblks};
}

void tuneAllocator() {
    constexpr int large = 256 << 10; // Bitmaps and files are mapped separately, so they don't fragment the heap.
    mallopt(M_MMAP_THRESHOLD, large);
    mallopt(M_TRIM_THRESHOLD, 4 * large);
    mallopt(M_ARENA_MAX, 2);
}

void trimHeap() { malloc_trim(0); }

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
