#pragma once
#include "platform/clip/BitReader.h"

#include <vector>

namespace platform {

// A decompressed clip file.
struct UnpackedClip {
    int version = 0;
    bool complete = false; // Whether the data is as long as the header declares.
    BitReader data;        // A reader over everything after the header; it points into `bytes`.
    std::vector<uint8_t> bytes;
};

UnpackedClip unpackClip(std::span<const uint8_t> file);

// Decompresses at most `maxSize` bytes of a zlib stream and appends `padding` zero bytes.
std::vector<uint8_t> inflateZlib(std::span<const uint8_t> packed, size_t maxSize, size_t padding = 0);

} // namespace platform
