#pragma once
#include "platform/paint/Pixels.h"

namespace platform {

// A writable view of part of an image, addressed in the coordinates of `box`.
struct PixelView {
    PixelBox box;
    uint32_t* pixels;
    int stride;

    uint32_t* at(int x, int y) const { return pixels + size_t(y - box.top) * stride + (x - box.left); }
    // Returns the view of a box that lies within this one.
    PixelView part(const PixelBox& inner) const { return {inner, at(inner.left, inner.top), stride}; }
};

// Content that changes in most frames and paints itself straight into the target, bypassing the raster cache.
class CustomPaint {
public:
    virtual ~CustomPaint() = default;

    // Blends the content over the view, which lies within `box`. Worker threads call this concurrently, one per band.
    virtual void paint(const PixelView& onto) const = 0;

    PixelBox box;          // The target pixels that it may touch.
    uint64_t revision = 0; // Content that keeps its revision has not changed. 0 always counts as a change.
};

} // namespace platform
