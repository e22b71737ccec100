#pragma once
#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

namespace platform {

// A rectangle of premultiplied 0xAARRGGBB pixels: plain data, for any thread.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint32_t> data;

    Pixels() = default;
    Pixels(int w, int h, uint32_t fill = 0) : width(w), height(h), data(static_cast<size_t>(w) * h, fill) {}

    uint32_t* row(int y) { return data.data() + static_cast<size_t>(y) * width; }
    const uint32_t* row(int y) const { return data.data() + static_cast<size_t>(y) * width; }

    // More than this is refused: a trace, and one pixel instead.
    static constexpr int64_t most = 64'000'000;
};

} // namespace platform
