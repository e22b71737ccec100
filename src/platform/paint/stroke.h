#pragma once
#include "platform/paint/Art.h"

#include <vector>

namespace platform {

// One run of a path as straight lines.
struct Polyline {
    std::vector<Point> points;
    std::vector<bool> bends; // whether the line only bends at a point, inside a curve
    bool closed = false;     // ends where it began; the last point is not repeated
};

// What draws the line: a circle of radius 1, seen through the matrix of the picture.
class Pen {
public:
    // `unit`: how many pixels a length takes that does not scale with the object.
    Pen(const Stroke&, const Matrix& toPixels, double unit);

    // The outline of the line, for the non-zero rule.
    std::vector<std::vector<Point>> trace(const Polyline& inPixels) const;

private:
    void side(const std::vector<Point>&, const std::vector<bool>& bends, bool closed, std::vector<Point>& out) const;
    void join(Point at, Point before, Point after, double room, bool bends, std::vector<Point>& out) const;
    void cap(Stroke::Cap, Point at, Point outwards, std::vector<Point>& out) const;
    void arc(Point at, Point from, Point to, std::vector<Point>& out) const;

    const Stroke& stroke_;
    Matrix shape_, inverse_; // from the pen's space to pixels, without a place
    double step_;            // the angle of one straight piece of its circle
    double gentle_;          // its cosine: a turn by less needs no arc
};

} // namespace platform
