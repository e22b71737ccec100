#pragma once
#include "platform/paint/CustomPaint.h"
#include "platform/paint/Sampler.h"
#include "platform/paint/blend.h"

#include <memory>
#include <vector>

namespace platform {

class OpacityMap;

// A node of the compositing tree: a positioned image, custom content, or a group that is rendered offscreen and then
// composited.
struct Piece {
    PixelBox box; // The clip box, in target pixels.
    Blend blend = Blend::Normal;
    uint32_t alpha = 255;
    ColorTransform color; // Excludes plain opacity, which is in `alpha`.

    std::shared_ptr<const Pixels> picture;
    uint64_t revision = 0;     // Of custom content, or of an image whose pixels change in place.
    Matrix toTarget;           // Maps the image's pixels to the target's.
    bool pixelAligned = false; // Whether `toTarget` is a translation by whole pixels.
    bool smooth = true;
    Sampler::Outside outside = Sampler::Edge;
    const OpacityMap* opacity = nullptr; // Of a large image, if it is known.

    const CustomPaint* custom = nullptr; // Only the translation of `toTarget` applies to it.

    std::vector<Piece> group, mask;
    bool masked = false;
};

// Composites the pieces within `box`, whose top left corner is pixel (0, 0) of `onto`.
void paintPieces(const std::vector<Piece>& pieces, const PixelBox& box, Pixels& onto);
// Fills one box of `onto` with a colour, and composites the pieces over it.
void repaintPieces(const std::vector<Piece>& pieces, const PixelBox& box, uint32_t background, Pixels& onto);

} // namespace platform
