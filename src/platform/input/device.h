#pragma once
#include <cstddef>
#include <string>

namespace platform {

struct MemoryUse { // All sizes are in bytes.
    size_t inUse;  // Allocated on the heap.
    size_t own;    // Resident and not shared with other processes.
    size_t unused; // Free, but still held by the allocator.
};
MemoryUse memoryUse();
void tuneAllocator(); // Makes malloc reuse large blocks. Call it first in main().
void prefaultHeap();  // Has a worker map the memory for the first scenes, so that they need not wait for it.
void trimHeap();      // Returns the free heap memory to the operating system, if it is more than a scene needs.

double screenDensity(); // Returns dots per inch, or 0 if unknown.

// Opens a URL in the system's browser. Schemes other than http and https are refused and logged.
bool openInBrowser(const std::string& url);

} // namespace platform
