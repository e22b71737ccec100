/*
 * Turns a flattened line into polygons that cover its stroke. `trace` takes the points into pen
 * space, where the stroke's radius is 1, so that sides, joins and caps are offsets by unit
 * vectors, and maps the finished loops back to pixels. An open line gives one loop: its left side,
 * the end cap, the left side of the reversed line, and the start cap. A closed line gives two
 * loops that run opposite ways, so the non-zero rule fills only the band between them.
 */
#include "platform/paint/stroke.h"

#include "platform/paint/Outline.h"

#include <numbers>

namespace platform {

namespace {

// Positive if `b` is clockwise from `a` on screen: right (1, 0) and down (0, 1) give 1.
double cross(Point a, Point b) { return a.x * b.y - a.y * b.x; }
double dot(Point a, Point b) { return a.x * b.x + a.y * b.y; }
Point leftOf(Point direction) { return {direction.y, -direction.x}; } // The y axis points down.

// Clamps both singular values of the matrix to at least `minimum`, by way of its singular value decomposition.
Matrix thickened(const Matrix& m, double minimum) {
    // The matrix is the sum of a turn with scaling (e, h) and a mirrored one (f, g). The lengths
    // of the two give the singular values: scales of 3 and 1 give q = 2 and r = 1, so 3 and 1
    // again.
    const double e = (m.a + m.d) / 2, f = (m.a - m.d) / 2, g = (m.b + m.c) / 2, h = (m.b - m.c) / 2;
    const double q = std::hypot(e, h), r = std::hypot(f, g);
    const double longer = q + r, shorter = q - r; // `shorter` is negative if the matrix mirrors.
    if (std::abs(shorter) >= minimum) return {m.a, m.b, m.c, m.d, 0, 0};
    // `half` halves an angle and converts it from radians to degrees at once.
    const double sum = std::atan2(h, e), difference = std::atan2(g, f), half = 90 / std::numbers::pi;
    // The sign of `shorter` is kept so that a mirroring matrix still mirrors. A matrix that
    // flattens everything to a line becomes invertible here, which the pen's inverse needs.
    return Matrix::turned((sum + difference) * half) *
           Matrix::scaled(std::max(longer, minimum), std::copysign(minimum, shorter)) *
           Matrix::turned((sum - difference) * half);
}

// Returns the linear map from the unit circle to the pen's outline in pixels. The pen's radius is
// at least half a pixel, so the thinnest line is one pixel wide.
Matrix penShape(const Stroke& stroke, const Matrix& m, double unit) {
    const double radius = stroke.width / 2;
    if (stroke.noHorizontalScale || stroke.noVerticalScale) {
        // With only one direction fixed, the pen takes its scale from the other axis; with both
        // fixed, from `unit`. In each case it is a circle in pixels.
        const double scale = !stroke.noVerticalScale     ? std::hypot(m.c, m.d)
                             : !stroke.noHorizontalScale ? std::hypot(m.a, m.b)
                                                         : unit;
        const double fixed = std::max(0.5, radius * scale);
        return Matrix::scaled(fixed, fixed);
    }
    return thickened({m.a * radius, m.b * radius, m.c * radius, m.d * radius, 0, 0}, 0.5);
}

} // namespace

// The stroke is held by reference, so it must outlive the pen.
Pen::Pen(const Stroke& stroke, const Matrix& toPixels, double unit)
    : stroke_(stroke), shape_(penShape(stroke, toPixels, unit)), inverse_(shape_.inverted()) {
    const double reach = std::max(std::hypot(shape_.a, shape_.b), std::hypot(shape_.c, shape_.d));
    // A chord over the angle s strays from a circle of radius R by R * (1 - cos(s / 2)), which is
    // solved here for s. A ratio of 0.02 gives about 23 degrees. The limit of 0.5 keeps the step
    // of a tiny pen at 120 degrees or less.
    step_ = 2 * std::acos(1 - std::min(0.5, flatness / reach));
    cosStep_ = std::cos(step_);
}

std::vector<std::vector<Point>> Pen::trace(const Polyline& line) const {
    std::vector<Point> points;
    std::vector<bool> smooth;
    for (size_t i = 0; i < line.points.size(); ++i) {
        const Point p = inverse_.applyLinear(line.points[i]);
        // A repeated point would make a segment of zero length, and `side` and `cap` divide by the
        // length.
        if (!points.empty() && (p - points.back()).length() < 1e-9) continue;
        points.push_back(p);
        smooth.push_back(line.smooth[i]);
    }
    bool closed = line.closed;
    // The closing segment is implied, so end points that coincide with the first would make it
    // zero-length.
    while (closed && points.size() > 1 && (points.front() - points.back()).length() < 1e-9)
        points.pop_back(), smooth.pop_back();
    // Two points enclose nothing, so they are traced as an open line with caps.
    if (points.size() < 3) closed = false;

    std::vector<std::vector<Point>> loops(1);
    if (points.size() == 1) { // A zero-length stroke is just its caps.
        // The two caps face away from each other. Round ones make a full circle and square ones a
        // square, while flat ones enclose no area.
        cap(stroke_.startCap, points[0], {-1, 0}, loops[0]);
        cap(stroke_.endCap, points[0], {1, 0}, loops[0]);
    } else if (points.size() > 1) {
        side(points, smooth, closed, loops[0]);
        if (closed) loops.emplace_back();
        else cap(stroke_.endCap, points.back(), points.back() - points[points.size() - 2], loops[0]);
        // On the reversed line, the left of the direction of travel is the other side of the
        // stroke. The flags must be reversed along with their points. `points.back()` is now the
        // start of the line, where the start cap goes.
        std::reverse(points.begin(), points.end());
        std::reverse(smooth.begin(), smooth.end());
        side(points, smooth, closed, loops.back());
        if (!closed) cap(stroke_.startCap, points.back(), points.back() - points[points.size() - 2], loops[0]);
    }
    for (auto& loop : loops)
        for (Point& p : loop) p = shape_.applyLinear(p);
    return loops;
}

// Appends the offset curve on the left of the direction of travel.
void Pen::side(const std::vector<Point>& points, const std::vector<bool>& smooth, bool closed,
               std::vector<Point>& out) const {
    const size_t count = points.size(), segments = closed ? count : count - 1;
    const auto segment = [&](size_t i) { return points[(i + 1) % count] - points[i % count]; };
    Point direction = segment(0);
    double length = direction.length();
    direction = direction * (1 / length);
    const Point first = direction;
    const double firstLength = length;
    if (!closed) out.push_back(points[0] + leftOf(direction));
    // A closed line needs one more turn, for the join at its first point. With 4 points, i runs
    // from 1 to 4 and the joins fall on points 1, 2, 3 and 0; an open line has joins only at
    // points 1 and 2.
    for (size_t i = 1; i < segments + closed; ++i) {
        const bool last = i == segments;
        const Point next = last ? Point{} : segment(i);
        const double nextLength = last ? firstLength : next.length();
        const Point nextDirection = last ? first : next * (1 / nextLength);
        join(points[i % count], direction, nextDirection, std::min(length, nextLength), smooth[i % count], out);
        direction = nextDirection, length = nextLength;
    }
    if (!closed) out.push_back(points.back() + leftOf(direction));
}

// Appends the left-hand outline around one corner. `before` and `after` are unit directions. A
// clockwise turn has its outer side on the left, so a corner that is outer in one pass of `side`
// is inner in the pass over the reversed line.
void Pen::join(Point at, Point before, Point after, double shorterLength, bool smooth, std::vector<Point>& out) const {
    const Point from = leftOf(before), to = leftOf(after);
    const double turn = cross(before, after), ahead = dot(before, after);
    // A turn smaller than one arc step needs a single point, the one where the two offset lines
    // cross.
    if ((smooth || stroke_.join == Stroke::RoundJoin) && ahead > cosStep_ && std::abs(turn) < shorterLength) {
        out.push_back(at + (from + to) * (1 / (1 + ahead)));
        return;
    }
    if (turn < 0) { // An inner join goes through the centre unless both segments cover the short cut.
        out.push_back(at + from);
        if (-turn > shorterLength || ahead < 0) out.push_back(at);
        out.push_back(at + to);
        return;
    }
    if (smooth || stroke_.join == Stroke::RoundJoin) return arc(at, from, to, out);
    // The sine of half the angle between the segments.
    const double halfAngle = std::sqrt(std::max(0.0, (1 + ahead) / 2));
    // A mitre is 1 / `halfAngle` times as long as the stroke is wide. With a limit of 3, corners
    // sharper than about 39 degrees fail the test and are cut off. A full reversal gives 0 and
    // fails too, which avoids a division by zero below.
    if (stroke_.join == Stroke::MiterJoin && halfAngle * stroke_.miterLimit >= 1) {
        // Turning from right to down, the offsets (0, -1) and (1, 0) with `ahead` = 0 give the
        // corner (1, -1).
        out.push_back(at + (from + to) * (1 / (1 + ahead)));
        return;
    }
    out.push_back(at + from);
    out.push_back(at + to);
}

// Appends a cap, from the left side of the stroke's end to the right.
void Pen::cap(Stroke::Cap kind, Point at, Point outwards, std::vector<Point>& out) const {
    outwards = outwards * (1 / outwards.length());
    const Point left = leftOf(outwards), right = left * -1;
    if (kind == Stroke::RoundCap) {
        // Two quarter arcs make the tip of the cap an exact vertex.
        arc(at, left, outwards, out);
        arc(at, outwards, right, out);
        return;
    }
    // A square cap reaches one radius past the end; a flat one stops at it.
    const Point reach = kind == Stroke::SquareCap ? outwards : Point{};
    out.push_back(at + left + reach);
    out.push_back(at + right + reach);
}

// Appends an arc that runs clockwise on screen.
void Pen::arc(Point at, Point from, Point to, std::vector<Point>& out) const {
    // The sign of the cross product is dropped, so the angle is between 0 and half a turn, and the
    // caller must pass `from` and `to` in clockwise order.
    const double angle = std::atan2(std::abs(cross(from, to)), dot(from, to));
    // Rounding up keeps each segment within the step: 90 degrees with a step of 40 makes 3
    // segments of 30.
    const int segments = std::max(1, static_cast<int>(std::ceil(angle / step_)));
    const double cosine = std::cos(angle / segments), sine = std::sin(angle / segments);
    out.push_back(at + from);
    for (int i = 1; i < segments; ++i) {
        from = {from.x * cosine - from.y * sine, from.x * sine + from.y * cosine};
        out.push_back(at + from);
    }
    // The end is added exactly rather than by rotation, so rounding errors leave no gap.
    out.push_back(at + to);
}

} // namespace platform
