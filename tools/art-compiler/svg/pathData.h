#pragma once
#include "art-compiler/svg/source.h"
#include "platform/paint/Art.h"

namespace art {

// A path as SVG describes it, before its cubic curves are approximated by quadratic ones.
struct Outline {
    enum Step : uint8_t { Move, Line, Curve, Cubic, Close }; // These take 1, 1, 2, 3 and 0 points.
    std::vector<Step> steps;
    std::vector<Point> points;
    bool simple = false; // Whether it is known not to intersect itself, so that both fill rules agree.

    void moveTo(Point p) { steps.push_back(Move), points.push_back(p); }
    void lineTo(Point p) { steps.push_back(Line), points.push_back(p); }
    void curveTo(Point control, Point p) { steps.push_back(Curve), points.insert(points.end(), {control, p}); }
    void cubicTo(Point c1, Point c2, Point p) { steps.push_back(Cubic), points.insert(points.end(), {c1, c2, p}); }
    void close() { steps.push_back(Close); }
    void arcTo(Point from, double rx, double ry, double turn, bool large, bool clockwise, Point to);

    void add(const Path& path, const Matrix& matrix = {});

    Path path(const Matrix&) const; // Transforms it and converts it to quadratic curves.
    Bounds bounds() const;          // Returns the tight bounds, which ignore control points.

    static Outline ofPath(std::string_view data);
    static Outline ofShape(const Element&); // Accepts rect, circle, ellipse, line, polyline, polygon and path.
    static Outline rectangle(const Rectangle&);
    // Interpolates two outlines that have the same steps.
    static Outline between(const Outline& from, const Outline& to, double fraction);
};

} // namespace art
