#pragma once
#include "art-compiler/svg/source.h"
#include "platform/paint/Art.h"

namespace platform::svg {

// An outline as SVG has it, before it becomes quadratic curves of a certain fineness.
struct Outline {
    enum Step : uint8_t { Move, Line, Curve, Cubic, Close }; // with 1, 1, 2, 3 and no points
    std::vector<Step> steps;
    std::vector<Point> points;
    bool simple = false; // does not cross itself: both fill rules give the same

    void moveTo(Point p) { steps.push_back(Move), points.push_back(p); }
    void lineTo(Point p) { steps.push_back(Line), points.push_back(p); }
    void curveTo(Point control, Point p) { steps.push_back(Curve), points.insert(points.end(), {control, p}); }
    void cubicTo(Point c1, Point c2, Point p) { steps.push_back(Cubic), points.insert(points.end(), {c1, c2, p}); }
    void close() { steps.push_back(Close); }
    void arcTo(Point from, double rx, double ry, double turn, bool large, bool clockwise, Point to);

    Path path(const Matrix&) const; // within a small part of a unit
    Bounds bounds() const;          // of its curves, not of their control points

    static Outline ofPath(std::string_view data);
    static Outline ofShape(const Element&); // rect, circle, ellipse, line, polyline, polygon, path
    static Outline rectangle(const Rectangle&);
    static Outline between(const Outline& from, const Outline& to, double share); // both with the same steps
};

} // namespace platform::svg
