#pragma once
#include "platform/paint/Art.h"
#include "platform/paint/Quality.h"

namespace platform {

struct ArtLook {
    Quality quality = Quality::High;
    ColorTransform color;
    bool silhouette = false; // all fills opaque, no lines: what a mask lets through
    double unit = 1;         // how many pixels a length takes that does not scale with the object

    friend bool operator==(const ArtLook&, const ArtLook&) = default;
};

// The pixels that it may touch.
PixelBox boxOf(const Art&, const Matrix& toPixels, double unit);

// Paints vector art over the pixels.
void rasterize(const Art&, const Matrix& toPixels, const ArtLook&, Pixels& onto);

} // namespace platform
