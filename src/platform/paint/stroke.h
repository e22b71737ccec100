#pragma once
#include "platform/paint/Art.h"

#include <vector>

namespace platform {

// A subpath flattened into line segments.
struct Polyline {
    std::vector<Point> points;
    std::vector<bool> smooth; // True for points inside a curve, which are not corners.
    bool closed = false;      // If closed, the first point is not repeated at the end.
};

// Expands strokes into polygons. It works in pen space, where the pen is the unit circle, so that non-uniform scales
// distort the stroke correctly.
class Pen {
public:
    // `unit` is the number of pixels per unit of a non-scaling stroke.
    Pen(const Stroke&, const Matrix& toPixels, double unit);

    // Returns the stroke's polygons, to be filled with the non-zero rule.
    std::vector<std::vector<Point>> trace(const Polyline& inPixels) const;

private:
    void side(const std::vector<Point>&, const std::vector<bool>& smooth, bool closed, std::vector<Point>& out) const;
    void join(Point at, Point before, Point after, double shorterLength, bool smooth, std::vector<Point>& out) const;
    void cap(Stroke::Cap, Point at, Point outwards, std::vector<Point>& out) const;
    void arc(Point at, Point from, Point to, std::vector<Point>& out) const;

    const Stroke& stroke_;
    Matrix shape_, inverse_; // The linear map from pen space to pixels, and its inverse.
    double step_;            // The angle of one segment of an arc.
    double cosStep_;         // A turn whose cosine is above this needs no arc.
};

} // namespace platform
