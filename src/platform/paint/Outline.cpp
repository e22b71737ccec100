#include "platform/paint/Outline.h"

#include "platform/paint/stroke.h"

namespace platform {

namespace {

// Whichever way a curve is drawn, its pieces are the same.
void flattenCurve(Point from, Point control, Point to, Polyline& out) {
    const double bow = (from + to - control * 2).length();
    const int pieces =
        bow < 1e9 ? std::clamp(static_cast<int>(std::ceil(std::sqrt(bow / (4 * flatness)))), 1, 1000) : 1;
    const bool backwards = to.y < from.y || (to.y == from.y && to.x < from.x);
    if (backwards) std::swap(from, to);
    for (int i = 1; i < pieces; ++i) {
        const double t = double(backwards ? pieces - i : i) / pieces, s = 1 - t;
        out.points.push_back(from * (s * s) + control * (2 * s * t) + to * (t * t));
        out.bends.push_back(true);
    }
    out.points.push_back(backwards ? from : to);
    out.bends.push_back(false);
}

template <class Deed> void eachRun(const Path& path, const Matrix& toPixels, Deed deed) {
    Polyline run;
    const auto finish = [&] {
        if (run.points.size() > 1) deed(run);
        run.points.clear(), run.bends.clear();
    };
    const Point* next = path.points.data();
    for (const Path::Step step : path.steps) {
        if (step == Path::Move) finish();
        if (step == Path::Curve && !run.points.empty()) {
            flattenCurve(run.points.back(), toPixels.apply(next[0]), toPixels.apply(next[1]), run);
        } else {
            run.points.push_back(toPixels.apply(next[step == Path::Curve]));
            run.bends.push_back(false);
        }
        next += step == Path::Curve ? 2 : 1;
    }
    finish();
}

void addEdge(std::vector<Edge>& edges, Point from, Point to) {
    if (from.y == to.y || !std::isfinite(from.x + from.y + to.x + to.y)) return;
    const int turn = from.y < to.y ? 1 : -1;
    if (turn < 0) std::swap(from, to);
    edges.push_back({from.x, from.y, to.y, (to.x - from.x) / (to.y - from.y), turn});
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
            eachRun(figure.path, toPixels, [&](Polyline& run) {
                run.closed = figure.stroke.closes && run.points.size() > 2 && run.points.front() == run.points.back();
                for (const auto& loop : pen.trace(run)) addLoop(edges, loop);
            });
        } else {
            eachRun(figure.path, toPixels, [&](const Polyline& run) { addLoop(edges, run.points); });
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
    int crossings = 0, turns = 0;
    for (size_t i = outline.first; i < outline.last; ++i) {
        const Edge& edge = edges[i];
        if (p.y < edge.top || p.y >= edge.bottom || edge.at(p.y) > p.x) continue;
        ++crossings;
        turns += edge.turn;
    }
    return outline.nonZero ? turns != 0 : crossings % 2 == 1;
}

} // namespace platform
