/*
 * Reads a shape that has a start and an end form, and makes its drawing for a given ratio between
 * them. readMorph() walks both edge lists together and stores steps whose points have a position
 * in each form. MorphDefinition::at() looks for a drawing in the cache; if none is alive, make()
 * interpolates points and styles and replays the steps into a FigureBuilder.
 */
#include "platform/clip/ClipLibrary.h"
#include "platform/clip/ShapeRecords.h"
#include "platform/clip/shapes.h"
#include "platform/clip/styles.h"

#include <cmath>
#include <map>
#include <mutex>

namespace platform {

namespace {
struct MorphPoint {
    TwipPoint start, end;

    TwipPoint at(double ratio) const {
        // The difference is taken in doubles, where it can't overflow as integers could. From 10
        // to 15 at ratio 0.5 gives 12.5, rounded to 13. Edges that meet in both forms get equal
        // points here too, which FigureBuilder needs to chain them.
        const auto between = [&](double from, double to) {
            return static_cast<int32_t>(std::lround(from + (to - from) * ratio));
        };
        return {between(start.x, end.x), between(start.y, end.y)};
    }
};

// The sum is taken in 64 bits because two large coordinates can exceed 32.
TwipPoint middle(TwipPoint a, TwipPoint b) {
    return {static_cast<int32_t>((int64_t{a.x} + b.x) / 2), static_cast<int32_t>((int64_t{a.y} + b.y) / 2)};
}
} // namespace

struct MorphDefinition::Shapes {
    struct Step {
        ShapeRecords::Kind kind;
        FigureBuilder::Sides sides;
        MorphPoint control, to;
    };
    MorphStyles styles;
    std::vector<Step> steps;

    // A weak cache: the same ratio gives the same Art while it is in use, so the renderer's cached raster is reused
    // too.
    mutable std::mutex guard;
    mutable std::map<double, std::weak_ptr<const Art>> made;

    SharedArt make(double ratio) const {
        FigureBuilder builder;
        for (const Step& step : steps) {
            if (step.kind == ShapeRecords::Line) builder.lineTo(step.to.at(ratio));
            else if (step.kind == ShapeRecords::Curve) builder.curveTo(step.control.at(ratio), step.to.at(ratio));
            else {
                // For a change that moves nothing, `to` is the place where the pen already is, so
                // moving there does no harm.
                builder.moveTo(step.to.at(ratio));
                builder.setSides(step.sides);
            }
        }
        const ShapeStyles now = styles.at(ratio);
        auto art = std::make_shared<Art>();
        builder.finish(now.fills, now.lines, false, art->figures);
        art->measure();
        return art;
    }
};

SharedArt MorphDefinition::at(double ratio) const {
    const std::lock_guard lock(shapes->guard);
    // A new entry holds an empty weak pointer. lock() returns null for it just as for an expired
    // one, so both cases lead to make(). The mutex is held meanwhile, so threads that ask for the
    // same ratio share one drawing.
    auto& known = shapes->made[ratio];
    SharedArt art = known.lock();
    if (!art) known = art = shapes->make(ratio);
    return art;
}

MorphDefinition readMorph(BitReader in, int version, ClipLibrary& library) {
    for (int bounds = version == 4 ? 4 : 2; bounds; --bounds) in.rectangle();
    if (version == 4) in.byte(); // stroke scaling hints
    const uint32_t offset = in.number();
    // The offset counts from here to the edges of the end form, so the copy must be made before
    // the styles are read.
    BitReader endIn = in;
    endIn.take(offset);

    auto shapes = std::make_shared<MorphDefinition::Shapes>();
    shapes->styles = readMorphStyles(in, version, library);
    // Both ends have the same edges. Styles change only in the start, and the pen may move in one of them alone.
    ShapeRecords start(in), end(endIn);
    auto startKind = start.next(), endKind = end.next();
    MorphPoint pen;
    while (startKind) {
        // The sides are copied now because follow() reads ahead, and next() may overwrite them
        // with those of a later change.
        MorphDefinition::Shapes::Step step{ShapeRecords::Change, start.sides, {}, {}};
        // While either side is at a change, a side at an edge waits, so that edges stay paired. If
        // the start has a change and a line and the end only a line, the first step advances the
        // start alone and the second pairs the two lines.
        const bool changes = startKind == ShapeRecords::Change || endKind == ShapeRecords::Change;
        const auto follow = [&](ShapeRecords& records, ShapeRecords::Kind& kind, TwipPoint& pen, TwipPoint& control) {
            if (!kind || (changes && kind != ShapeRecords::Change)) return;
            if (kind == ShapeRecords::Change && records.newStyles)
                throw MalformedClip{"a morph with new styles inside"};
            // A line gets its midpoint as control point, so it can be paired with a curve and
            // still be straight in its own form: from 0 to 10 the control is at 5.
            control = kind == ShapeRecords::Curve ? records.control : middle(pen, records.to);
            pen = records.to;
            kind = records.next();
        };
        if (!changes)
            step.kind = startKind == ShapeRecords::Line && endKind != ShapeRecords::Curve ? ShapeRecords::Line
                                                                                          : ShapeRecords::Curve;
        step.control = pen; // for a side that has no edge at this step
        follow(start, startKind, pen.start, step.control.start);
        follow(end, endKind, pen.end, step.control.end);
        step.to = pen;
        if (shapes->steps.size() == FigureBuilder::maxEdges) throw MalformedClip{"a morph has too many edges"};
        shapes->steps.push_back(step);
    }
    const ShapeStyles& styles = shapes->styles.start;
    library.charge(shapes->steps.capacity() * sizeof(MorphDefinition::Shapes::Step) +
                   2 * (styles.fills.size() * sizeof(Fill) + styles.lines.size() * sizeof(Stroke)));
    return {std::move(shapes)};
}

} // namespace platform
