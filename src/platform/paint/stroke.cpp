#include "platform/paint/stroke.h"

#include "platform/paint/Outline.h"

#include <numbers>

namespace platform {

namespace {

double cross(Point a, Point b) { return a.x * b.y - a.y * b.x; }
double dot(Point a, Point b) { return a.x * b.x + a.y * b.y; }
Point leftOf(Point direction) { return {direction.y, -direction.x}; } // y is down

// The matrix as a turn, a stretch along the axes and another turn, with both stretches at least `least`.
Matrix thickened(const Matrix& m, double least) {
    const double e = (m.a + m.d) / 2, f = (m.a - m.d) / 2, g = (m.b + m.c) / 2, h = (m.b - m.c) / 2;
    const double q = std::hypot(e, h), r = std::hypot(f, g);
    const double longer = q + r, shorter = q - r; // below 0 when the matrix mirrors
    if (std::abs(shorter) >= least) return {m.a, m.b, m.c, m.d, 0, 0};
    const double sum = std::atan2(h, e), difference = std::atan2(g, f), half = 90 / std::numbers::pi;
    return Matrix::turned((sum + difference) * half) *
           Matrix::scaled(std::max(longer, least), std::copysign(least, shorter)) *
           Matrix::turned((sum - difference) * half);
}

Matrix penShape(const Stroke& stroke, const Matrix& m, double unit) {
    const double radius = stroke.width / 2;
    if (stroke.noHorizontalScale || stroke.noVerticalScale) {
        const double scale = !stroke.noVerticalScale     ? std::hypot(m.c, m.d)
                             : !stroke.noHorizontalScale ? std::hypot(m.a, m.b)
                                                         : unit;
        const double fixed = std::max(0.5, radius * scale);
        return Matrix::scaled(fixed, fixed);
    }
    return thickened({m.a * radius, m.b * radius, m.c * radius, m.d * radius, 0, 0}, 0.5);
}

} // namespace

Pen::Pen(const Stroke& stroke, const Matrix& toPixels, double unit)
    : stroke_(stroke), shape_(penShape(stroke, toPixels, unit)), inverse_(shape_.inverted()) {
    const double reach = std::max(std::hypot(shape_.a, shape_.b), std::hypot(shape_.c, shape_.d));
    step_ = 2 * std::acos(1 - std::min(0.5, flatness / reach));
    gentle_ = std::cos(step_);
}

std::vector<std::vector<Point>> Pen::trace(const Polyline& line) const {
    std::vector<Point> points;
    std::vector<bool> bends;
    for (size_t i = 0; i < line.points.size(); ++i) {
        const Point p = inverse_.applyLinear(line.points[i]);
        if (!points.empty() && (p - points.back()).length() < 1e-9) continue;
        points.push_back(p);
        bends.push_back(line.bends[i]);
    }
    bool closed = line.closed;
    while (closed && points.size() > 1 && (points.front() - points.back()).length() < 1e-9)
        points.pop_back(), bends.pop_back();
    if (points.size() < 3) closed = false;

    std::vector<std::vector<Point>> loops(1);
    if (points.size() == 1) { // a dot
        cap(stroke_.startCap, points[0], {-1, 0}, loops[0]);
        cap(stroke_.endCap, points[0], {1, 0}, loops[0]);
    } else if (points.size() > 1) {
        side(points, bends, closed, loops[0]);
        if (closed) loops.emplace_back();
        else cap(stroke_.endCap, points.back(), points.back() - points[points.size() - 2], loops[0]);
        std::reverse(points.begin(), points.end());
        std::reverse(bends.begin(), bends.end());
        side(points, bends, closed, loops.back());
        if (!closed) cap(stroke_.startCap, points.back(), points.back() - points[points.size() - 2], loops[0]);
    }
    for (auto& loop : loops)
        for (Point& p : loop) p = shape_.applyLinear(p);
    return loops;
}

// What lies on the left of the line, as one goes along it.
void Pen::side(const std::vector<Point>& points, const std::vector<bool>& bends, bool closed,
               std::vector<Point>& out) const {
    const size_t count = points.size(), pieces = closed ? count : count - 1;
    const auto piece = [&](size_t i) { return points[(i + 1) % count] - points[i % count]; };
    Point way = piece(0);
    double length = way.length();
    way = way * (1 / length);
    const Point first = way;
    const double firstLength = length;
    if (!closed) out.push_back(points[0] + leftOf(way));
    for (size_t i = 1; i < pieces + closed; ++i) {
        const bool last = i == pieces;
        const Point next = last ? Point{} : piece(i);
        const double nextLength = last ? firstLength : next.length();
        const Point nextWay = last ? first : next * (1 / nextLength);
        join(points[i % count], way, nextWay, std::min(length, nextLength), bends[i % count], out);
        way = nextWay, length = nextLength;
    }
    if (!closed) out.push_back(points.back() + leftOf(way));
}

void Pen::join(Point at, Point before, Point after, double room, bool bends, std::vector<Point>& out) const {
    const Point from = leftOf(before), to = leftOf(after);
    const double turn = cross(before, after), ahead = dot(before, after);
    if ((bends || stroke_.join == Stroke::RoundJoin) && ahead > gentle_ && std::abs(turn) < room) {
        out.push_back(at + (from + to) * (1 / (1 + ahead)));
        return;
    }
    if (turn < 0) { // the inner side: by way of the line itself, unless both pieces cover the short cut
        out.push_back(at + from);
        if (-turn > room || ahead < 0) out.push_back(at);
        out.push_back(at + to);
        return;
    }
    if (bends || stroke_.join == Stroke::RoundJoin) return arc(at, from, to, out);
    const double halfAngle = std::sqrt(std::max(0.0, (1 + ahead) / 2)); // sine of half the angle between the pieces
    if (stroke_.join == Stroke::MiterJoin && halfAngle * stroke_.miterLimit >= 1) {
        out.push_back(at + (from + to) * (1 / (1 + ahead)));
        return;
    }
    out.push_back(at + from);
    out.push_back(at + to);
}

// From the left of the line's end round to its right.
void Pen::cap(Stroke::Cap kind, Point at, Point outwards, std::vector<Point>& out) const {
    outwards = outwards * (1 / outwards.length());
    const Point left = leftOf(outwards), right = left * -1;
    if (kind == Stroke::RoundCap) {
        arc(at, left, outwards, out);
        arc(at, outwards, right, out);
        return;
    }
    const Point reach = kind == Stroke::SquareCap ? outwards : Point{};
    out.push_back(at + left + reach);
    out.push_back(at + right + reach);
}

// Clockwise on the screen.
void Pen::arc(Point at, Point from, Point to, std::vector<Point>& out) const {
    const double angle = std::atan2(std::abs(cross(from, to)), dot(from, to));
    const int pieces = std::max(1, static_cast<int>(std::ceil(angle / step_)));
    const double cosine = std::cos(angle / pieces), sine = std::sin(angle / pieces);
    out.push_back(at + from);
    for (int i = 1; i < pieces; ++i) {
        from = {from.x * cosine - from.y * sine, from.x * sine + from.y * cosine};
        out.push_back(at + from);
    }
    out.push_back(at + to);
}

} // namespace platform
