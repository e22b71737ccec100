#pragma once
// Vector art as straight edges, ready for filling and for hit tests.

#include "platform/paint/Art.h"

namespace platform {

// From top to bottom, whichever way it was drawn: two fills that share an edge meet it in the same places.
struct Edge {
    double x, top, bottom; // x at the top
    double slope;          // the way across for one down
    int turn;              // 1 drawn downwards, −1 upwards

    double at(double y) const { return x + (y - top) * slope; }
};

struct Outline {
    size_t figure;      // of the art
    size_t first, last; // its edges
    Bounds box;
    bool nonZero;
};

struct Outlines {
    std::vector<Edge> edges;
    std::vector<Outline> all; // in painting order

    // `unit`: how many pixels a length takes that does not scale with the object.
    Outlines(const Art&, const Matrix& toPixels, double unit = 1, bool onlyFills = false);
    bool contains(const Outline&, Point) const;
};

// How far curves may stray from their place, in pixels.
constexpr double flatness = 0.1;

} // namespace platform
