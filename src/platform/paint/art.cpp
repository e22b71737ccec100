/*
 * Measures vector art and tests whether a point hits it. `measure()` derives the bounds from the
 * figures and drops the cached outlines, so it has to run again after the figures change.
 * `contains()` relies on those bounds and builds the outlines if they are missing.
 */
#include "platform/paint/art.h"

#include "platform/paint/outline.h"

namespace platform {

namespace {

// Where a curve turns back on one axis, if it does between its ends.
double turningPoint(double from, double control, double to) {
    // The derivative of the quadratic curve is zero at this t. From 0 by way of 10 back to 0, t is
    // 0.5 and the curve turns at 5. A zero divisor gives an infinity or NaN, which the negated
    // test also rejects.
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
            // The axes may turn at different t, so this point need not lie on the curve; each
            // coordinate counts for its own axis. The control point itself is skipped.
            box.add(Point{turningPoint(pen.x, next[0].x, next[1].x), turningPoint(pen.y, next[0].y, next[1].y)});
            ++next;
        }
        pen = *next++;
        const bool drawsNothing = step == Path::Move && (i + 1 == path.steps.size() || path.steps[i + 1] == Path::Move);
        if (!drawsNothing) box.add(pen);
    }
    return box;
}

} // namespace

void Art::measure() {
    bounds = fillBounds = {};
    fixedWidth = 0;
    outlines_ = nullptr;
    bool mitered = false;
    for (const Figure& figure : figures) {
        Bounds box = boundsOf(figure.path);
        if (box.empty()) continue;
        fillBounds.add(box);
        if (figure.isStroke) {
            const Stroke& stroke = figure.stroke;
            const double reach = stroke.width / 2;
            // A stroke extends half its width to each side of its path, but `fillBounds` takes the
            // path without that margin.
            box.left -= reach, box.top -= reach, box.right += reach, box.bottom += reach;
            if (stroke.noHorizontalScale || stroke.noVerticalScale) fixedWidth = std::max(fixedWidth, stroke.width);
            mitered = mitered || stroke.join == Stroke::MiterJoin;
        }
        bounds.add(box);
    }
    if (!mitered) return;
    outlines_ = std::make_shared<const Outlines>(*this, Matrix{});
    for (const Outline& outline : outlines_->all) // pointed joins reach further
        if (figures[outline.figure].isStroke) bounds.add(outline.box);
}

bool Art::contains(Point p, bool onlyFills) const {
    // The cheap box test comes first, and its negated form turns away NaN coordinates too.
    if (!(p.x >= bounds.left && p.x <= bounds.right && p.y >= bounds.top && p.y <= bounds.bottom)) return false;
    if (!outlines_) outlines_ = std::make_shared<const Outlines>(*this, Matrix{});
    for (const Outline& outline : outlines_->all)
        if (!(onlyFills && figures[outline.figure].isStroke) && outlines_->contains(outline, p)) return true;
    return false;
}

} // namespace platform
