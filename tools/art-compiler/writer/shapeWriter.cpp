/*
 * Writes filled and stroked figures as a shape: styles, then a bit stream of moves, lines and
 * curves. stepsOf() groups the figures into steps, and EdgeWriter writes the styles of each step
 * followed by its path. Edges are stored as differences from the pen, so EdgeWriter tracks the pen
 * in whole twips. Styles are selected at the first Move of a path, so styles() or newStyles() has
 * to come before add(), and end() comes last.
 */
#include "art-compiler/writer/shapeWriter.h"

namespace art {

namespace {

void writeFill(BitWriter& out, const Fill& fill, const PictureId& picture) {
    switch (fill.kind) {
    case Fill::Solid:
        out.u8(0x00);
        out.color(fill.color);
        break;
    case Fill::Shaded: {
        const Gradient& gradient = *fill.gradient;
        const bool focal = gradient.radial && gradient.focus != 0;
        out.u8(focal ? 0x13 : gradient.radial ? 0x12 : 0x10);
        out.matrix(fill.matrix);
        out.align();
        out.bits(gradient.spread, 2);
        out.bits(gradient.linearLight, 2);
        out.bits(gradient.stops.size(), 4);
        for (const Gradient::Stop& stop : gradient.stops) out.u8(stop.ratio), out.color(stop.color);
        if (focal) out.fixed8(gradient.focus);
        break;
    }
    case Fill::Picture: {
        out.u8(0x40 + !fill.repeats + 2 * !fill.smooth);
        out.u16(picture(fill.picture));
        Matrix m = fill.matrix;
        // The picture's scale is written in twips as well, so a scale of 1 becomes 20. The
        // translation is left alone because BitWriter::matrix() converts it to twips itself.
        m.a *= twips, m.b *= twips, m.c *= twips, m.d *= twips;
        out.matrix(m);
        break;
    }
    }
}

void writeStroke(BitWriter& out, const Stroke& stroke, const PictureId& picture) {
    const bool plain = stroke.fill.kind == Fill::Solid;
    out.u16(std::min(toTwips(stroke.width), 0xFFFF));
    out.bits(stroke.startCap, 2), out.bits(stroke.join, 2);
    out.bits(!plain, 1), out.bits(stroke.noHorizontalScale, 1), out.bits(stroke.noVerticalScale, 1);
    out.bits(0, 1 + 5), out.bits(!stroke.closes, 1), out.bits(stroke.endCap, 2);
    if (stroke.join == Stroke::MiterJoin) out.fixed8(stroke.miterLimit);
    if (plain) out.color(stroke.fill.color);
    else writeFill(out, stroke.fill, picture);
}

// A fill, a stroke, or both on one path. Each step has its own style list, which preserves the drawing order.
struct Step {
    const Figure* fill = nullptr;
    const Figure* line = nullptr;
    const Path& path() const { return (fill ? fill : line)->path; }
};

// A stroke joins the step before it only if that holds a fill of the very same path and no line
// yet. A fill followed by two strokes of its path gives two steps; a stroke followed by its fill
// also stays two, which keeps the stroke underneath. The steps point into `art`, which has to
// outlive them.
std::vector<Step> stepsOf(const Art& art) {
    std::vector<Step> steps;
    for (const Figure& figure : art.figures) {
        if (!figure.isStroke) {
            steps.push_back({&figure, nullptr});
            continue;
        }
        const bool sameOutline = !steps.empty() && steps.back().fill && !steps.back().line &&
                                 steps.back().fill->path.steps == figure.path.steps &&
                                 steps.back().fill->path.points == figure.path.points;
        if (sameOutline) steps.back().line = &figure;
        else steps.push_back({nullptr, &figure});
    }
    return steps;
}

class EdgeWriter {
public:
    explicit EdgeWriter(BitWriter& out) : out_(out) {}

    void styles(const Step& step, const PictureId& picture) {
        out_.u8(step.fill != nullptr);
        if (step.fill) writeFill(out_, step.fill->fill, picture);
        out_.u8(step.line != nullptr);
        if (step.line) writeStroke(out_, step.line->stroke, picture);
        out_.align();
        // These are the widths of the style indices in the records that follow. A single style
        // needs one bit, where 1 selects it and 0 selects none; without a style the index takes no
        // bits.
        out_.bits(fillBits_ = step.fill != nullptr, 4);
        out_.bits(lineBits_ = step.line != nullptr, 4);
    }
    void newStyles(const Step& step, const PictureId& picture) {
        out_.bits(0b010000, 6);
        styles(step, picture);
    }

    void add(const Path& path) {
        bool first = true;
        size_t next = 0;
        for (size_t i = 0; i < path.steps.size(); ++i) {
            switch (path.steps[i]) {
            case Path::Move:
                close();
                begin(path.points[next++], first);
                first = false;
                break;
            case Path::Line:
                line(whole(path.points[next++]));
                drawn_ = true;
                break;
            case Path::Curve:
                curve(whole(path.points[next]), whole(path.points[next + 1]));
                next += 2;
                drawn_ = true;
                break;
            }
        }
        close();
    }
    void end() { out_.bits(0, 6); }

private:
    struct TwipPoint {
        int x = 0, y = 0;
        bool operator==(const TwipPoint&) const = default;
    };
    // Rounds absolute positions and not differences, so rounding errors don't add up along a path.
    static TwipPoint whole(Point p) { return {toTwips(p.x), toTwips(p.y)}; }
    static constexpr int longest = 0xFFFF; // an edge has up to 17 bits

    void begin(Point at, bool withStyles) {
        start_ = pen_ = whole(at);
        open_ = true, drawn_ = false, anyEdge_ = false;
        // The first contour selects the styles and later ones keep them, except that the line has
        // to be selected again after close() has switched it off.
        const bool line = lineBits_ && (withStyles || lineIsOff_);
        const bool fill = fillBits_ && withStyles;
        lineIsOff_ = false;
        out_.bits(0, 2), out_.bits(line, 1), out_.bits(fill, 1), out_.bits(0, 1), out_.bits(1, 1);
        const int size = signedBits({pen_.x, pen_.y});
        out_.bits(size, 5), out_.bits(pen_.x, size), out_.bits(pen_.y, size);
        if (fill) out_.bits(1, 1);
        if (line) out_.bits(1, 1);
    }

    // Closes the contour for the fill, without stroking the closing edge.
    void close() {
        if (drawn_ && !anyEdge_ && lineBits_) edge(1, 0); // a line without length is a dot
        if (open_ && fillBits_ && pen_ != start_) {
            // Only the fill needs the closing edge, so the line style is set to 0 first, and
            // lineIsOff_ tells begin() to restore it.
            if (lineBits_) out_.bits(0b001000, 6), out_.bits(0, 1), lineIsOff_ = true;
            line(start_);
        }
        open_ = drawn_ = false;
    }

    void line(TwipPoint to) {
        const int dx = to.x - pen_.x, dy = to.y - pen_.y;
        if (std::max(std::abs(dx), std::abs(dy)) > longest) {
            // Halves the edge until it fits: 100,000 twips become two edges of 50,000. The first
            // call moves pen_ to the middle, where the second one starts.
            line({pen_.x + dx / 2, pen_.y + dy / 2});
            line(to);
        } else if (dx || dy) {
            edge(dx, dy);
            pen_ = to;
        }
    }

    void edge(int dx, int dy) {
        // The width is stored less 2 in four bits, so it must lie between 2 and 17. An edge of
        // (20, 0) has 6 bits per value, stores 4 as its width and leaves out the zero dy.
        const int size = std::max(signedBits({dx, dy}), 2);
        out_.bits(0b11, 2), out_.bits(size - 2, 4);
        out_.bits(dx && dy, 1);
        if (!dx || !dy) out_.bits(!dx, 1);
        if (dx) out_.bits(dx, size);
        if (dy) out_.bits(dy, size);
        anyEdge_ = true;
    }

    void curve(TwipPoint control, TwipPoint to) {
        const int cx = control.x - pen_.x, cy = control.y - pen_.y, ax = to.x - control.x, ay = to.y - control.y;
        if (std::max({std::abs(cx), std::abs(cy), std::abs(ax), std::abs(ay)}) > longest) {
            // Splits the curve at its middle into two that trace the same path, up to whole twips.
            const TwipPoint before{pen_.x + cx / 2, pen_.y + cy / 2}, after{control.x + ax / 2, control.y + ay / 2};
            curve(before, {(before.x + after.x) / 2, (before.y + after.y) / 2});
            curve(after, to);
        } else if (static_cast<int64_t>(cx) * ay == static_cast<int64_t>(cy) * ax &&
                   int64_t{cx} * ax + int64_t{cy} * ay >= 0) {
            // The control point lies on the straight way to the end. A cross product of 0 means
            // parallel arms, and the dot product rules out a curve that doubles back. Both need 64
            // bits, as the factors reach 65,535.
            line(to);
        } else {
            const int size = std::max(signedBits({cx, cy, ax, ay}), 2);
            out_.bits(0b10, 2), out_.bits(size - 2, 4);
            for (int part : {cx, cy, ax, ay}) out_.bits(part, size);
            pen_ = to;
            anyEdge_ = true;
        }
    }

    BitWriter& out_;
    TwipPoint pen_, start_;
    int fillBits_ = 0, lineBits_ = 0;
    bool open_ = false, drawn_ = false, anyEdge_ = false, lineIsOff_ = false;
};

} // namespace

void writeShape(BitWriter& out, const Art& art, const PictureId& picture) {
    const std::vector<Step> steps = stepsOf(art);
    // One fill rule holds for the whole shape, and it comes from the first figure.
    const bool nonZero = !art.figures.empty() && art.figures.front().nonZero;
    out.box(art.bounds);
    out.box(art.fillBounds);
    out.align();
    out.bits(0, 5), out.bits(nonZero, 1), out.bits(0, 1), out.bits(1, 1);

    EdgeWriter edges(out);
    for (const Step& step : steps) {
        if (&step == &steps.front()) edges.styles(step, picture);
        else edges.newStyles(step, picture);
        edges.add(step.path());
    }
    // Without steps, the three bytes stand for no fills, no lines and index widths of zero.
    if (steps.empty()) out.u8(0), out.u8(0), out.u8(0);
    edges.end();
}

} // namespace art
