#pragma once
#include "platform/paint/Art.h"
#include "platform/paint/Quality.h"

namespace platform {

// Everything besides the transform that affects how art is rasterised.
struct RasterOptions {
    Quality quality = Quality::High;
    ColorTransform color;
    bool silhouette = false; // Draws fills opaque and skips strokes, as a mask needs.
    double unit = 1;         // The number of pixels per unit of a non-scaling stroke.

    friend bool operator==(const RasterOptions&, const RasterOptions&) = default;
};

// Returns the pixels that rasterising the art may touch.
PixelBox boxOf(const Art&, const Matrix& toPixels, double unit);

// Rasterises vector art over the existing pixels.
void rasterize(const Art&, const Matrix& toPixels, const RasterOptions&, Pixels& onto);

} // namespace platform
