#pragma once
// Vector art flattened into straight edges, for rasterising and hit testing.

#include "platform/paint/Art.h"

#include <optional>

namespace platform {

// An edge, always stored from top to bottom so that two fills that share it cross it at identical samples.
struct Edge {
    double x, top, bottom; // `x` is the position at the top.
    double slope;          // dx / dy.
    int winding;           // 1 if the path runs downwards here, −1 if upwards.

    double at(double y) const { return x + (y - top) * slope; }
};

// The polygon of one figure.
struct Outline {
    size_t figure;      // The figure's index in the art.
    size_t first, last; // The half-open range of its edges.
    Bounds box;
    bool nonZero;
};

// The polygons of all figures of one piece of art.
struct Outlines {
    std::vector<Edge> edges;
    std::vector<Outline> all; // In painting order.

    struct Options {
        double unit = 1; // The number of pixels per unit of a non-scaling stroke.
        bool onlyFills = false;
        std::optional<Bounds> visible; // In pixels. Subpaths that cannot touch it are left out.
    };
    // Flattens curves and expands strokes.
    Outlines(const Art&, const Matrix& toPixels, const Options&);
    bool contains(const Outline& outline, Point point) const;
};

// The tolerance of curve flattening, in pixels.
constexpr double flatness = 0.1;

} // namespace platform
