#pragma once
#include <cstddef>
#include <string>

namespace platform {

struct MemoryUse { // bytes
    size_t inUse;  // by the program's own things
    size_t own;    // that no other program shares
    size_t unused; // held for later
};
MemoryUse memoryUse();
void keepMemoryTidy(); // before anything else
void giveBackMemory(); // what the program has let go, to the system

double screenDensity(); // dots per inch; 0 when the system doesn't tell

// Hands a web address to the system's browser. Anything but http and https is refused, with a trace.
bool openAddress(const std::string&);

} // namespace platform
