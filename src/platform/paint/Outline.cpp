#include "platform/paint/Outline.h"

#include "platform/paint/stroke.h"

namespace platform {

namespace {

// Gives the same segments in either direction, so that a curve shared by two fills leaves no seam.
void flattenCurve(Point from, Point control, Point to, Polyline& out) {
    const double curvature = (from + to - control * 2).length();
    const int segments =
        curvature < 1e9 ? std::clamp(static_cast<int>(std::ceil(std::sqrt(curvature / (4 * flatness)))), 1, 1000) : 1;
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

template <class Visitor> void eachSubpath(const Path& path, const Matrix& toPixels, Visitor visit) {
    Polyline subpath;
    const auto finish = [&] {
        if (subpath.points.size() > 1) visit(subpath);
        subpath.points.clear(), subpath.smooth.clear();
    };
    const Point* next = path.points.data();
    for (const Path::Step step : path.steps) {
        if (step == Path::Move) finish();
        if (step == Path::Curve && !subpath.points.empty()) {
            flattenCurve(subpath.points.back(), toPixels.apply(next[0]), toPixels.apply(next[1]), subpath);
        } else {
            subpath.points.push_back(toPixels.apply(next[step == Path::Curve]));
            subpath.smooth.push_back(false);
        }
        next += step == Path::Curve ? 2 : 1;
    }
    finish();
}

void addEdge(std::vector<Edge>& edges, Point from, Point to) {
    if (from.y == to.y || !std::isfinite(from.x + from.y + to.x + to.y)) return;
    const int winding = from.y < to.y ? 1 : -1;
    if (winding < 0) std::swap(from, to);
    edges.push_back({from.x, from.y, to.y, (to.x - from.x) / (to.y - from.y), winding});
}

void addLoop(std::vector<Edge>& edges, const std::vector<Point>& points) {
    for (size_t i = 0; i + 1 < points.size(); ++i) addEdge(edges, points[i], points[i + 1]);
    if (!points.empty()) addEdge(edges, points.back(), points.front());
}

} // namespace

Outlines::Outlines(const Art& art, const Matrix& toPixels, double unit, bool onlyFills) {
    for (size_t i = 0; i < art.figures.size(); ++i) {
        const Figure& figure = art.figures[i];
        if (figure.isStroke && onlyFills) continue;
        Outline outline{i, edges.size(), 0, {}, figure.nonZero || figure.isStroke};
        if (figure.isStroke) {
            const Pen pen(figure.stroke, toPixels, unit);
            eachSubpath(figure.path, toPixels, [&](Polyline& subpath) {
                subpath.closed = figure.stroke.closes && subpath.points.size() > 2 &&
                                 subpath.points.front() == subpath.points.back();
                for (const auto& loop : pen.trace(subpath)) addLoop(edges, loop);
            });
        } else {
            eachSubpath(figure.path, toPixels, [&](const Polyline& subpath) { addLoop(edges, subpath.points); });
        }
        outline.last = edges.size();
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
    if (!(p.x >= box.left && p.x <= box.right && p.y >= box.top && p.y <= box.bottom)) return false;
    int crossings = 0, winding = 0;
    for (size_t i = outline.first; i < outline.last; ++i) {
        const Edge& edge = edges[i];
        if (p.y < edge.top || p.y >= edge.bottom || edge.at(p.y) > p.x) continue;
        ++crossings;
        winding += edge.winding;
    }
    return outline.nonZero ? winding != 0 : crossings % 2 == 1;
}

} // namespace platform
