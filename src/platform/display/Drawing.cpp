/*
 * Records pen movements as fill and stroke figures and hands them out as one piece of shared art.
 * Each segment goes into the open fill, the current stroke or both, and `finish` moves these to
 * the finished list when a fill begins or ends. `art` joins finished and open figures into a
 * cached result, which the next segment drops again.
 */
#include "platform/display/Drawing.h"

#include "platform/display/Container.h"

#include <numbers>

namespace platform {

Drawing& Drawing::clear() {
    // Assigning a fresh Drawing also resets the owner, so it is kept aside; without it the
    // container would not hear of later changes.
    Container* owner = owner_;
    *this = Drawing();
    owner_ = owner;
    invalidate();
    return *this;
}

void Drawing::invalidate() {
    art_ = nullptr;
    if (owner_) owner_->changed();
}

// --- lines

Drawing& Drawing::lineStyle(double width, Color color, double alpha) {
    return lineStyle(Stroke{.width = width < 0 ? 0 : width, .fill = {.color = withAlpha(color, alpha)}});
}

Drawing& Drawing::lineStyle(Stroke stroke) {
    if (!std::isfinite(stroke.width)) return noLine();
    stroke_ = std::move(stroke);
    // The next segment then opens a new figure, so strokes already drawn keep their old style.
    stroking_ = newLine_ = true;
    return *this;
}

Drawing& Drawing::noLine() {
    stroking_ = false;
    return *this;
}

// --- fills

Drawing& Drawing::beginFill(Color color, double alpha) { return beginFill(Fill{.color = withAlpha(color, alpha)}); }

Drawing& Drawing::beginFill(Fill fill) {
    finish();
    fill_.fill = std::move(fill);
    filling_ = true;
    return *this;
}

Drawing& Drawing::endFill() {
    finish();
    filling_ = false;
    return *this;
}

// Puts the fill before its strokes, so that they are drawn over it. `art` joins the open figures
// in the same order, so the cached art stays valid and needs no `invalidate`.
void Drawing::finish() {
    if (!fill_.path.empty()) done_.push_back(std::move(fill_));
    fill_ = {};
    std::move(lines_.begin(), lines_.end(), std::back_inserter(done_));
    lines_.clear();
}

// --- the pen

Drawing& Drawing::moveTo(double x, double y) {
    if (!std::isfinite(x + y)) return *this;
    pen_ = {x, y};
    lifted_ = true;
    return *this;
}

Drawing& Drawing::lineTo(double x, double y) {
    draw({x, y}, [&](Path& path) { path.lineTo({x, y}); });
    return *this;
}

Drawing& Drawing::curveTo(double controlX, double controlY, double x, double y) {
    if (!std::isfinite(controlX + controlY)) return *this;
    draw({x, y}, [&](Path& path) { path.curveTo({controlX, controlY}, {x, y}); });
    return *this;
}

template <class Step> void Drawing::draw(Point to, Step step) {
    if (!std::isfinite(to.x + to.y)) return;
    const auto extend = [&](Path& path) {
        // Fill and stroke start their paths separately, for example when the line style changes
        // halfway through a fill. Both read `pen_` and `lifted_`, so these may change only after
        // both are extended.
        if (path.empty() || lifted_) path.moveTo(pen_);
        step(path);
    };
    if (filling_) extend(fill_.path);
    if (stroking_) {
        if (lines_.empty() || newLine_) lines_.push_back({.isStroke = true, .stroke = stroke_});
        newLine_ = false;
        extend(lines_.back().path);
    }
    pen_ = to;
    lifted_ = false;
    invalidate();
}

Drawing& Drawing::rectangle(double x, double y, double width, double height) {
    moveTo(x, y).lineTo(x + width, y).lineTo(x + width, y + height).lineTo(x, y + height).lineTo(x, y);
    lifted_ = true;
    return *this;
}

Drawing& Drawing::circle(double x, double y, double radius) {
    constexpr int arcs = 8;
    constexpr double step = 2 * std::numbers::pi / arcs;
    // Each arc spans 45 degrees, so this is the radius divided by cos(22.5°): a radius of 10 puts
    // the control points about 10.82 from the center.
    const double reach = radius / std::cos(step / 2); // The control point is where the tangents meet.
    moveTo(x + radius, y);
    for (int i = 1; i <= arcs; ++i) {
        const double end = i * step, middle = end - step / 2;
        curveTo(x + reach * std::cos(middle), y + reach * std::sin(middle), x + radius * std::cos(end),
                y + radius * std::sin(end));
    }
    lifted_ = true;
    return *this;
}

// --- the result

const SharedArt& Drawing::art() const {
    if (art_) return art_;
    // Each rebuild makes a new Art, so art handed out earlier keeps its figures.
    auto art = std::make_shared<Art>();
    art->figures = done_;
    if (!fill_.path.empty()) art->figures.push_back(fill_);
    art->figures.insert(art->figures.end(), lines_.begin(), lines_.end());
    art->measure();
    return art_ = art;
}

namespace {
Fill gradient(bool radial, const Rectangle& over, const std::vector<GradientStop>& stops, double degrees) {
    auto gradient = std::make_shared<Gradient>();
    gradient->radial = radial;
    for (const GradientStop& stop : stops)
        gradient->stops.push_back(
            {withAlpha(stop.color, stop.alpha), static_cast<uint8_t>(std::clamp(stop.ratio, 0.0, 255.0))});
    constexpr double side = 2 * Gradient::half;
    const Point center = over.center();
    // The rightmost matrix applies first: the ramp is turned, then scaled to the box and moved to
    // its center. In a box that is not square, the angle is therefore stretched too.
    return {.kind = Fill::Shaded,
            .matrix = Matrix::moved(center.x, center.y) * Matrix::scaled(over.width / side, over.height / side) *
                      Matrix::turned(degrees),
            .gradient = std::move(gradient)};
}
} // namespace

Fill linearGradient(const Rectangle& over, const std::vector<GradientStop>& stops, double degrees) {
    return gradient(false, over, stops, degrees);
}
Fill radialGradient(const Rectangle& over, const std::vector<GradientStop>& stops, double degrees) {
    return gradient(true, over, stops, degrees);
}

} // namespace platform
