/*
 * Builds paths, measures art and tests points against it. Cubic curves are turned into quadratic
 * ones as they are added, so the rest handles just lines and quadratics. measure derives the
 * bounds from the figures and must run before contains, which uses them to reject distant points
 * cheaply. Both share the cached outlines, which measure discards and contains rebuilds when
 * needed.
 */
#include "platform/paint/Art.h"

#include "platform/paint/Outline.h"

#include <numbers>

namespace platform {

namespace {

// Returns a quadratic curve's extremum on one axis, or `from` if there is none between its ends.
double curveExtremum(double from, double control, double to) {
    // This is where the derivative is zero. From 0 over 10 back to 0, t is 0.5 and the extremum 5.
    // A zero denominator gives infinity or NaN, which the negated test below rejects.
    const double t = (from - control) / (from + to - 2 * control);
    if (!(t > 0 && t < 1)) return from;
    return from * (1 - t) * (1 - t) + control * 2 * t * (1 - t) + to * t * t;
}

Bounds boundsOf(const Path& path) {
    Bounds box;
    const Point* next = path.points.data();
    Point pen;
    for (size_t i = 0; i < path.steps.size(); ++i) {
        const Path::Step step = path.steps[i];
        if (step == Path::Curve) {
            // The two extrema may belong to different places on the curve, which does no harm
            // because the box treats the axes separately.
            box.add(Point{curveExtremum(pen.x, next[0].x, next[1].x), curveExtremum(pen.y, next[0].y, next[1].y)});
            ++next;
        }
        pen = *next++;
        // A move that is followed by another move, or by nothing, must not enlarge the box.
        const bool drawsNothing = step == Path::Move && (i + 1 == path.steps.size() || path.steps[i + 1] == Path::Move);
        if (!drawsNothing) box.add(pen);
    }
    return box;
}

} // namespace

void Path::add(const Rectangle& r) {
    moveTo({r.left(), r.top()});
    lineTo({r.right(), r.top()});
    lineTo({r.right(), r.bottom()});
    lineTo({r.left(), r.bottom()});
    lineTo({r.left(), r.top()});
}

void Path::cubicTo(Point b, Point c, Point d, double tolerance) {
    // The curve starts at the last point, so the path must not be empty.
    const Point a = points.back();
    // This is the deviation of a single quadratic curve. Splitting into n parts divides it by n³,
    // hence the cube root: an error of 1 with a tolerance of 0.125 needs 2 segments. The tolerance
    // must be above zero.
    const double error = (d - c * 3 + b * 3 - a).length() * std::numbers::sqrt3 / 36;
    const int segments = std::clamp(static_cast<int>(std::ceil(std::cbrt(error / tolerance))), 1, 64);
    const auto at = [&](double t) {
        const double s = 1 - t;
        return a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
    };
    const auto slope = [&](double t) {
        const double s = 1 - t;
        return (b - a) * (3 * s * s) + (c - b) * (6 * s * t) + (d - c) * (3 * t * t);
    };
    for (int i = 0; i < segments; ++i) {
        const double from = double(i) / segments, to = double(i + 1) / segments;
        // The last segment ends exactly at d, free of rounding errors, so that a closed path stays
        // closed.
        const Point end = i + 1 == segments ? d : at(to);
        // The control point is the average of the two points reached by following the tangent from
        // either end for half the interval.
        curveTo((at(from) + end) * 0.5 + (slope(from) - slope(to)) * ((to - from) / 4), end);
    }
}

void Art::measure() {
    bounds = fillBounds = {};
    fixedWidth = 0;
    outlines_ = nullptr;
    bool mitered = false;
    for (const Figure& figure : figures) {
        Bounds box = boundsOf(figure.path);
        if (box.empty()) continue;
        // Strokes count here too, with their path but not their width.
        fillBounds.add(box);
        if (figure.isStroke) {
            const Stroke& stroke = figure.stroke;
            const double reach = stroke.width / 2;
            box.left -= reach, box.top -= reach, box.right += reach, box.bottom += reach;
            if (stroke.noHorizontalScale || stroke.noVerticalScale) fixedWidth = std::max(fixedWidth, stroke.width);
            mitered = mitered || stroke.join == Stroke::MiterJoin;
        }
        bounds.add(box);
    }
    // Without mitres half the width is enough, and building the outlines is left to the first hit
    // test.
    if (!mitered) return;
    outlines_ = std::make_shared<const Outlines>(*this, Matrix{}, Outlines::Options{});
    for (const Outline& outline : outlines_->all) // Mitres reach beyond half the stroke width.
        if (figures[outline.figure].isStroke) bounds.add(outline.box);
}

bool Art::contains(Point p, bool onlyFills) const {
    // Written as a negation so that a NaN coordinate is rejected as well.
    if (!(p.x >= bounds.left && p.x <= bounds.right && p.y >= bounds.top && p.y <= bounds.bottom)) return false;
    if (!outlines_) outlines_ = std::make_shared<const Outlines>(*this, Matrix{}, Outlines::Options{});
    for (const Outline& outline : outlines_->all)
        if (!(onlyFills && figures[outline.figure].isStroke) && outlines_->contains(outline, p)) return true;
    return false;
}

} // namespace platform
