/*
 * Turns figures into straight edges that run downwards, and tests points against them. For each
 * figure the constructor walks the subpaths, skips those out of sight, flattens the rest into one
 * reused polyline, and adds it as a closed loop, or for a stroke adds the loops that the pen
 * traces around it. All figures share one edge list, and each outline holds its range of it.
 * `contains` walks that range and counts the edges at or to the left of the point.
 */
#include "platform/paint/Outline.h"

#include "platform/paint/stroke.h"

#include <span>

namespace platform {

namespace {

// Gives the same segments in either direction, so that a curve shared by two fills leaves no seam.
void flattenCurve(Point from, Point control, Point to, Polyline& out) {
    // This is the length of the second difference. Split into n segments, a quadratic curve strays
    // from its chords by at most curvature / (4 n²), which the next line solves for n: a curvature
    // of 30 needs √75, so 9 segments.
    const double curvature = (from + to - control * 2).length();
    // The limit is tested before the cast, since a huge value or NaN does not fit an int. A
    // straight curve gives 0, which the clamp raises to 1.
    const int segments =
        curvature < 1e9 ? std::clamp(static_cast<int>(std::ceil(std::sqrt(curvature / (4 * flatness)))), 1, 1000) : 1;
    // Computing from the upper end, or the left one at equal height, makes the rounding the same
    // both ways. The points still come out in path order: the first of 4 segments run backwards
    // has t = 3/4.
    const bool backwards = to.y < from.y || (to.y == from.y && to.x < from.x);
    if (backwards) std::swap(from, to);
    for (int i = 1; i < segments; ++i) {
        const double t = double(backwards ? segments - i : i) / segments, s = 1 - t;
        out.points.push_back(from * (s * s) + control * (2 * s * t) + to * (t * t));
        out.smooth.push_back(true);
    }
    out.points.push_back(backwards ? from : to);
    out.smooth.push_back(false);
}

// The steps of a path from one Move up to the next, and their points.
struct Subpath {
    std::span<const Path::Step> steps;
    std::span<const Point> points;

    // Curves stay within the box of their control points.
    bool mayTouch(const Bounds& area, const Matrix& toPixels, double reach) const {
        Bounds own;
        for (const Point point : points) own.add(point);
        const Bounds box = toPixels.apply(own);
        return box.right + reach >= area.left && box.left - reach <= area.right && box.bottom + reach >= area.top &&
               box.top - reach <= area.bottom;
    }

    // A curve takes two points, its control point and its end, and any other step takes one. A
    // curve that opens a subpath has no start, so just its end point is added.
    void flatten(const Matrix& toPixels, Polyline& line) const {
        line.points.clear(), line.smooth.clear();
        const Point* next = points.data();
        for (const Path::Step step : steps) {
            if (step == Path::Curve && !line.points.empty()) {
                flattenCurve(line.points.back(), toPixels.apply(next[0]), toPixels.apply(next[1]), line);
            } else {
                line.points.push_back(toPixels.apply(next[step == Path::Curve]));
                line.smooth.push_back(false);
            }
            next += step == Path::Curve ? 2 : 1;
        }
    }
};

template <class Visitor> void eachSubpath(const Path& path, Visitor visit) {
    const Point* points = path.points.data();
    for (auto first = path.steps.begin(), last = first; first != path.steps.end(); first = last) {
        last = std::find(first + 1, path.steps.end(), Path::Move);
        // One point per step and a second per curve: Move, Line, Curve own 4 points.
        const auto count = size_t(last - first + std::count(first, last, Path::Curve));
        visit(Subpath{{first, last}, {points, count}});
        points += count;
    }
}

// Returns a distance from its path, in pixels, that a stroke does not exceed.
double reachOf(const Stroke& stroke, double largestScale) {
    // With a width of 10, a scale of 2 and a miter limit of 4, the radius is 10 and the reach 40.
    const double radius = std::max(0.5, stroke.width / 2 * largestScale);
    return radius * std::max(2.0, stroke.join == Stroke::MiterJoin ? stroke.miterLimit : 0);
}

void addEdge(std::vector<Edge>& edges, Point from, Point to) {
    // A level edge crosses no scanline and would divide by zero in the slope. The sum is not
    // finite if a coordinate is not.
    if (from.y == to.y || !std::isfinite(from.x + from.y + to.x + to.y)) return;
    const int winding = from.y < to.y ? 1 : -1;
    if (winding < 0) std::swap(from, to);
    // From (4, 10) to (0, 2) this stores x = 0, top 2, bottom 10, slope 0.5 and winding −1.
    edges.push_back({from.x, from.y, to.y, (to.x - from.x) / (to.y - from.y), winding});
}

void addLoop(std::vector<Edge>& edges, const std::vector<Point>& points) {
    for (size_t i = 0; i + 1 < points.size(); ++i) addEdge(edges, points[i], points[i + 1]);
    // Closes an open path. If the last point repeats the first, addEdge drops this edge as level.
    if (!points.empty()) addEdge(edges, points.back(), points.front());
}

} // namespace

Outlines::Outlines(const Art& art, const Matrix& toPixels, const Options& options) {
    // The root of the summed squares is never less than the matrix's largest stretch; a uniform
    // scale of 2 gives 2.83. Too large a reach costs some work, but too small a one would lose
    // visible strokes.
    const double largestScale =
        std::max(options.unit, std::hypot(std::hypot(toPixels.a, toPixels.b), std::hypot(toPixels.c, toPixels.d)));
    Polyline line;
    for (size_t i = 0; i < art.figures.size(); ++i) {
        const Figure& figure = art.figures[i];
        if (figure.isStroke && options.onlyFills) continue;
        // Where loops of a stroke overlap, the even-odd rule would cut holes, so strokes are
        // always non-zero.
        Outline outline{i, edges.size(), 0, {}, figure.nonZero || figure.isStroke};
        const double reach = figure.isStroke ? reachOf(figure.stroke, largestScale) : 0;
        std::optional<Pen> pen;
        eachSubpath(figure.path, [&](const Subpath& subpath) {
            // A fill's subpath left of the area may be dropped too, because it is a closed loop
            // whose windings cancel out to its right.
            if (options.visible && !subpath.mayTouch(*options.visible, toPixels, reach)) return;
            subpath.flatten(toPixels, line);
            if (line.points.size() < 2) return;
            if (!figure.isStroke) return addLoop(edges, line.points);
            if (!pen) pen.emplace(figure.stroke, toPixels, options.unit);
            // Exact comparison is enough: equal path points map to equal pixels, and flattenCurve
            // adds its end point uncomputed.
            line.closed = figure.stroke.closes && line.points.size() > 2 && line.points.front() == line.points.back();
            for (const auto& loop : pen->trace(line)) addLoop(edges, loop);
        });
        outline.last = edges.size();
        // Figures without edges are left out, so an index into `all` is not a figure index.
        if (outline.first == outline.last) continue;
        for (size_t n = outline.first; n < outline.last; ++n) {
            const Edge& edge = edges[n];
            outline.box.add(Point{edge.x, edge.top});
            outline.box.add(Point{edge.at(edge.bottom), edge.bottom});
        }
        all.push_back(outline);
    }
}

bool Outlines::contains(const Outline& outline, Point p) const {
    const Bounds& box = outline.box;
    // Written as a negation so that NaN coordinates are rejected as well.
    if (!(p.x >= box.left && p.x <= box.right && p.y >= box.top && p.y <= box.bottom)) return false;
    int crossings = 0, winding = 0;
    for (size_t i = outline.first; i < outline.last; ++i) {
        const Edge& edge = edges[i];
        // The top belongs to an edge and the bottom does not, so where edges from 2 to 5 and from
        // 5 to 9 meet, y = 5 counts once.
        if (p.y < edge.top || p.y >= edge.bottom || edge.at(p.y) > p.x) continue;
        ++crossings;
        winding += edge.winding;
    }
    return outline.nonZero ? winding != 0 : crossings % 2 == 1;
}

} // namespace platform
