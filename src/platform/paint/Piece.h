#pragma once
#include "platform/paint/Sampler.h"
#include "platform/paint/blend.h"

#include <memory>
#include <vector>

namespace platform {

// A picture in its place, or a group that is painted as a whole and then put there.
struct Piece {
    PixelBox box; // of the target: nothing outside is touched
    Blend blend = Blend::Normal;
    uint32_t alpha = 255;
    ColorTransform color; // alpha left out where it only fades

    std::shared_ptr<const Pixels> picture;
    Matrix place;       // of the picture on the target
    bool exact = false; // pixel on pixel: only the place counts
    bool smooth = true;
    Sampler::Outside outside = Sampler::Edge;

    std::vector<Piece> group, mask;
    bool masked = false;
};

// Paints what lies in the box, whose top left pixel is the first of `onto`.
void paintPieces(const std::vector<Piece>&, const PixelBox&, Pixels& onto);

} // namespace platform
