#pragma once
#include "platform/base/geometry.h"

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

namespace platform {

// An integer rectangle. `right` and `bottom` are exclusive.
struct PixelBox {
    int left = 0, top = 0, right = 0, bottom = 0;

    int width() const { return right - left; }
    int height() const { return bottom - top; }
    bool empty() const { return left >= right || top >= bottom; }
    bool contains(const PixelBox& b) const {
        return b.left >= left && b.top >= top && b.right <= right && b.bottom <= bottom;
    }
    PixelBox grown(int by) const { return {left - by, top - by, right + by, bottom + by}; }
    PixelBox moved(int x, int y) const { return {left + x, top + y, right + x, bottom + y}; }
    // Returns the intersection.
    friend PixelBox operator&(const PixelBox& a, const PixelBox& b) {
        return {std::max(a.left, b.left), std::max(a.top, b.top), std::min(a.right, b.right),
                std::min(a.bottom, b.bottom)};
    }
    // Returns the smallest box that contains both.
    friend PixelBox operator|(const PixelBox& a, const PixelBox& b) {
        if (a.empty() || b.empty()) return a.empty() ? b : a;
        return {std::min(a.left, b.left), std::min(a.top, b.top), std::max(a.right, b.right),
                std::max(a.bottom, b.bottom)};
    }
    friend bool operator==(const PixelBox&, const PixelBox&) = default;
};

// Converts a whole number to a pixel coordinate, clamped so that it cannot overflow.
int toPixel(double whole);
// Returns the smallest pixel box that contains the bounds plus a margin.
PixelBox pixelsAround(const Bounds&, double margin = 0);

// An image of premultiplied 0xAARRGGBB pixels. It is plain data, so worker threads may use it.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint32_t> data;

    Pixels() = default;
    Pixels(int w, int h, uint32_t fill = 0) : width(w), height(h), data(static_cast<size_t>(w) * h, fill) {}

    uint32_t* row(int y) { return data.data() + static_cast<size_t>(y) * width; }
    const uint32_t* row(int y) const { return data.data() + static_cast<size_t>(y) * width; }
    PixelBox box() const { return {0, 0, width, height}; }

    // The size limit for an image, in pixels.
    static constexpr int64_t maxArea = 64'000'000;
};

} // namespace platform
