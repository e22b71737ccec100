/*
 * Turns SVG shapes and path data into an Outline, a list of steps beside a list of points, and
 * converts that into a quadratic Path or into bounds. Path text goes through PathReader, which
 * keeps a pen and resolves relative and shorthand commands to absolute points. Arcs become cubic
 * curves or lines at once, while cubic curves stay until path() has applied the matrix. Steps and
 * points must stay aligned, because path() walks the points by each step's fixed count, and the
 * first step must be a Move.
 */
#include "art-compiler/svg/pathData.h"

#include "art-compiler/svg/values.h"

#include <fmt/core.h>
#include <numbers>

namespace art {

namespace {

constexpr double tolerance = 0.04; // how far a quadratic curve may leave the cubic one

// Indexed by Outline::Step, so the order must follow that enum.
constexpr int pointCount[] = {1, 1, 2, 3, 0};

Point mix(Point a, Point b, double fraction) { return a + (b - a) * fraction; }

void addEllipse(Outline& outline, Point center, double rx, double ry) {
    const Point right{center.x + rx, center.y}, left{center.x - rx, center.y};
    outline.moveTo(right);
    outline.arcTo(right, rx, ry, 0, false, true, left);
    outline.arcTo(left, rx, ry, 0, false, true, right);
    outline.close();
    outline.simple = true;
}

Outline roundedRectangle(const Rectangle& box, double rx, double ry) {
    // Each radius is cut to half its side so that the corners can't overlap: a box 10 wide with rx
    // 8 gets 5.
    rx = std::min(rx, box.width / 2), ry = std::min(ry, box.height / 2);
    if (!(rx > 0 && ry > 0)) return Outline::rectangle(box);
    Outline outline;
    const double left = box.left(), top = box.top(), right = box.right(), bottom = box.bottom();
    outline.moveTo({left + rx, top});
    outline.lineTo({right - rx, top});
    outline.arcTo({right - rx, top}, rx, ry, 0, false, true, {right, top + ry});
    outline.lineTo({right, bottom - ry});
    outline.arcTo({right, bottom - ry}, rx, ry, 0, false, true, {right - rx, bottom});
    outline.lineTo({left + rx, bottom});
    outline.arcTo({left + rx, bottom}, rx, ry, 0, false, true, {left, bottom - ry});
    outline.lineTo({left, top + ry});
    outline.arcTo({left, top + ry}, rx, ry, 0, false, true, {left + rx, top});
    outline.close();
    outline.simple = true;
    return outline;
}

Outline polyline(std::string_view points) {
    Outline outline;
    Scanner scanner(points);
    while (!scanner.done()) {
        const double x = scanner.number(), y = scanner.number();
        // The first pair opens the outline and later ones extend it: "0 0 4 0 4 3" gives Move,
        // Line, Line. Text without points leaves the outline empty.
        outline.steps.empty() ? outline.moveTo({x, y}) : outline.lineTo({x, y});
    }
    return outline;
}

// Adds the extrema of a quadratic curve to the bounds.
void addExtremes(Bounds& bounds, Point a, Point b, Point c) { // quadratic
    // The curve turns back on an axis where its derivative is 0. With x values 0, 2, 0 this gives
    // t = -2 / -4 = 0.5 and the extreme x = 1. A zero divisor yields an infinity or NaN, which the
    // range test below rejects.
    for (double t : {(a.x - b.x) / (a.x - 2 * b.x + c.x), (a.y - b.y) / (a.y - 2 * b.y + c.y)})
        if (t > 0 && t < 1) bounds.add(mix(mix(a, b, t), mix(b, c, t), t));
}

// Reads the data of one path. A reader serves for a single read(), which moves the outline out of
// it.
class PathReader {
public:
    explicit PathReader(std::string_view data) : scanner_(data) {}

    Outline read() {
        char command = 0;
        while (!scanner_.done()) {
            // Numbers without a letter repeat the previous command. Z consumes no numbers, so
            // repeating it here would never advance the scanner.
            if (!scanner_.atNumber()) command = scanner_.letter();
            else if (command == 'Z' || command == 'z' || !command)
                throw BadValue("the path has numbers where a command must stand");
            if (outline_.steps.empty() && command != 'M' && command != 'm') throw BadValue("a path must begin with M");
            step(command);
            // Further pairs after a move draw lines: "M 0 0 5 5" gives a Move to (0, 0) and a Line
            // to (5, 5).
            if (command == 'M') command = 'L';
            if (command == 'm') command = 'l';
        }
        return std::move(outline_);
    }

private:
    // Relative coordinates count from the pen, which moves only after a command's last point is
    // read, so all points of one curve share the same base.
    double across() { return scanner_.number() + (relative_ ? pen_.x : 0); }
    double down() { return scanner_.number() + (relative_ ? pen_.y : 0); }
    Point point() {
        const double x = across();
        return {x, down()};
    }

    void step(char command) {
        relative_ = command >= 'a';
        const char kind = relative_ ? static_cast<char>(command - 'a' + 'A') : command;
        // Drawing on after Z without a new M starts another contour at the old one's start, where
        // Z has put the pen. It needs a Move of its own.
        if (closed_ && kind != 'M' && kind != 'Z') outline_.moveTo(pen_);
        closed_ = false;
        Point control = pen_;
        switch (kind) {
        case 'M': outline_.moveTo(start_ = pen_ = point()); break;
        case 'L': outline_.lineTo(pen_ = point()); break;
        case 'H': outline_.lineTo(pen_ = {across(), pen_.y}); break;
        case 'V': outline_.lineTo(pen_ = {pen_.x, down()}); break;
        case 'C':
        case 'S': {
            // S mirrors the previous cubic's second control point through the pen: pen (10, 0) and
            // control (8, 2) give (12, -2). Without a cubic curve just before, the pen itself
            // serves.
            const Point first = kind == 'C' ? point() : last_ == 'C' ? pen_ * 2 - control_ : pen_;
            control = point();
            const Point end = point();
            outline_.cubicTo(first, control, end);
            pen_ = end;
            break;
        }
        case 'Q':
        case 'T': {
            control = kind == 'Q' ? point() : last_ == 'Q' ? pen_ * 2 - control_ : pen_;
            const Point end = point();
            outline_.curveTo(control, end);
            pen_ = end;
            break;
        }
        case 'A': {
            const double rx = scanner_.number(), ry = scanner_.number(), turn = scanner_.number();
            const bool large = scanner_.flag(), clockwise = scanner_.flag();
            const Point end = point();
            outline_.arcTo(pen_, rx, ry, turn, large, clockwise, end);
            pen_ = end;
            break;
        }
        case 'Z':
            outline_.close();
            pen_ = start_;
            closed_ = true;
            break;
        default: throw BadValue(fmt::format("a path has no command \"{}\"", command));
        }
        control_ = control;
        // S and T are stored as the curves they stand for, so that a chain of them keeps mirroring
        // the previous control point.
        last_ = kind == 'S' ? 'C' : kind == 'T' ? 'Q' : kind;
    }

    Scanner scanner_;
    Outline outline_;
    Point pen_, start_, control_; // the last control point, for S and T
    char last_ = 0;
    bool relative_ = false, closed_ = false;
};

} // namespace

// Appends the arc as cubic curves. Equal end points add nothing, and a zero radius gives a
// straight line. `from` must be the outline's current point, since it isn't stored here.
void Outline::arcTo(Point from, double rx, double ry, double turn, bool large, bool clockwise, Point to) {
    rx = std::abs(rx), ry = std::abs(ry);
    if (from == to) return;
    if (rx == 0 || ry == 0) return lineTo(to);
    // In the space where the ellipse is a circle of radius 1, its centre lies beside the middle of the chord.
    Matrix ellipse = Matrix::turned(turn) * Matrix::scaled(rx, ry);
    const Point a = ellipse.inverted().apply(from), b = ellipse.inverted().apply(to);
    const Point half = (b - a) * 0.5;
    const double reach = half.length();
    Point center = a + half;
    if (reach < 1) {
        // Two unit circles pass through both points. The centre lies sqrt(1 - reach²) from the
        // chord's middle, and the flags choose the side; dividing by reach makes `half` a unit
        // vector.
        const double away = std::sqrt(1 - reach * reach) / reach * (large == clockwise ? -1 : 1);
        center = center + Point{-half.y, half.x} * away;
    } else ellipse = ellipse * Matrix::scaled(reach, reach); // too small: it grows until it fits
    // If the ellipse grew, the points shrink by the same factor. From (0, 0) to (4, 0) with radii
    // 1, reach is 2, the radii become 2 and the middle is (1, 0), so the arc runs from (-1, 0) to
    // (1, 0) around it.
    const double scale = std::max(reach, 1.0);
    const Point middle = center * (1 / scale);
    const Point start = a * (1 / scale) - middle, end = b * (1 / scale) - middle;
    const double first = std::atan2(start.y, start.x);
    double sweep = std::atan2(end.y, end.x) - first;
    constexpr double round = 2 * std::numbers::pi;
    // The y axis points down, so clockwise angles rise. A full turn is added or taken away when
    // the difference has the wrong sign.
    if (clockwise && sweep <= 0) sweep += round;
    if (!clockwise && sweep >= 0) sweep -= round;

    // Each piece spans at most an eighth of a turn. The small term keeps rounding from adding a
    // piece: half an ellipse takes 4, not 5.
    const int count = static_cast<int>(std::ceil(std::abs(sweep) / (std::numbers::pi / 4) - 1e-6));
    const double step = sweep / count, pull = 4 / 3.0 * std::tan(step / 4);
    for (int i = 0; i < count; ++i) {
        const double at = first + i * step, next = at + step;
        const Point p{std::cos(at), std::sin(at)}, q{std::cos(next), std::sin(next)};
        auto place = [&](Point on) { return ellipse.apply(middle + on); };
        // The last piece ends exactly at `to`, so rounding can't leave a gap before the next step
        // or at the closing point.
        cubicTo(place(p + Point{-p.y, p.x} * pull), place(q - Point{-q.y, q.x} * pull), i + 1 == count ? to : place(q));
    }
}

// The matrix goes first, so the tolerance is measured in the space of the result, however much the
// matrix enlarges the outline.
Path Outline::path(const Matrix& matrix) const {
    Path path;
    Point pen, start;
    const Point* next = points.data();
    for (Step step : steps) {
        Point p[3];
        for (int i = 0; i < pointCount[step]; ++i) p[i] = matrix.apply(next[i]);
        next += pointCount[step];
        switch (step) {
        case Move: path.moveTo(start = p[0]); break;
        case Line: path.lineTo(p[0]); break;
        case Curve: path.curveTo(p[0], p[1]); break;
        case Cubic: path.cubicTo(p[0], p[1], p[2], tolerance); break;
        case Close:
            // Closing becomes a line back to the start, left out if the pen is already there, as
            // after an ellipse. A contour with only a Move still gets a line of no length.
            if (pen != start || path.steps.back() == Path::Move) path.lineTo(start);
            break;
        }
        // Close has no points, so it can't take its pen from `p`.
        pen = step == Close ? start : p[pointCount[step] - 1];
    }
    return path;
}

void Outline::add(const Path& path, const Matrix& matrix) {
    for (const Path::Step step : path.steps)
        steps.push_back(step == Path::Move ? Move : step == Path::Line ? Line : Curve);
    for (const Point p : path.points) points.push_back(matrix.apply(p));
}

Bounds Outline::bounds() const {
    Bounds bounds;
    // The bounds come from the quadratic curves, so they are those of the approximation under the
    // default matrix.
    const Path curves = path({});
    Point pen;
    const Point* next = curves.points.data();
    for (Path::Step step : curves.steps) {
        if (step == Path::Curve) addExtremes(bounds, pen, next[0], next[1]), ++next;
        bounds.add(pen = *next++);
    }
    return bounds;
}

Outline Outline::ofPath(std::string_view data) { return PathReader(data).read(); }

Outline Outline::rectangle(const Rectangle& box) {
    Outline outline;
    outline.moveTo({box.left(), box.top()});
    outline.lineTo({box.right(), box.top()});
    outline.lineTo({box.right(), box.bottom()});
    outline.lineTo({box.left(), box.bottom()});
    outline.close();
    outline.simple = true;
    return outline;
}

Outline Outline::ofShape(const Element& element) {
    Outline outline;
    if (element.is("path")) outline = ofPath(element.text("d"));
    else if (element.is("rect")) {
        // A missing radius takes the value of the other: rx="4" alone rounds the corners by 4 both
        // ways.
        const double rx = element.number("rx", element.number("ry")), ry = element.number("ry", rx);
        const Rectangle box{element.number("x"), element.number("y"), element.number("width"),
                            element.number("height")};
        if (!box.empty()) outline = roundedRectangle(box, rx, ry);
    } else if (element.is("circle") || element.is("ellipse")) {
        const double rx = element.number(element.is("circle") ? "r" : "rx"),
                     ry = element.is("circle") ? rx : element.number("ry");
        if (rx > 0 && ry > 0) addEllipse(outline, {element.number("cx"), element.number("cy")}, rx, ry);
    } else if (element.is("line")) {
        outline.moveTo({element.number("x1"), element.number("y1")});
        outline.lineTo({element.number("x2"), element.number("y2")});
    } else {
        outline = polyline(element.text("points"));
        // An empty polygon stays without steps, because path() can't start with a Close.
        if (element.is("polygon") && !outline.steps.empty()) outline.close();
    }
    return outline;
}

Outline Outline::between(const Outline& from, const Outline& to, double fraction) {
    // Equal steps imply equally many points. H, V and L all count as Line, but arcs match only if
    // they were split into equally many pieces.
    if (from.steps != to.steps) throw BadValue("outlines that change into each other must have the same commands");
    Outline outline = from;
    for (size_t i = 0; i < outline.points.size(); ++i) outline.points[i] = mix(from.points[i], to.points[i], fraction);
    return outline;
}

} // namespace art
