#pragma once
#include "platform/clip/Bits.h"

#include <vector>

namespace platform {

// A clip file without its packing.
struct UnpackedClip {
    int version = 0;
    bool complete = false; // as long as its head tells
    Bits data;             // all behind the head, in `bytes`
    std::vector<uint8_t> bytes;
};

UnpackedClip unpackClip(std::span<const uint8_t> file);

// Unpacks a zlib stream that gives at most `most` bytes; with `spare` bytes of 0 behind them.
std::vector<uint8_t> inflated(std::span<const uint8_t> packed, size_t most, size_t spare = 0);

} // namespace platform
