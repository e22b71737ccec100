/*
 * Draws a limb as a curve from its own origin to its leader's position, tinted with the last
 * colour of its ColorSet. An update first checks whether colour, style or distance has changed
 * enough, then fetches the strokes from a cache shared by all limbs and puts them into the limb's
 * two shapes. The shapes are created on the first draw and reused afterwards.
 */
#include "game/systems/animation/DrawLimbSystem.h"

#include "engine/util/ColorUtil.h"
#include "platform/display/Container.h"
#include "platform/display/Drawing.h"

#include <cmath>
#include <numbers>

namespace game {

Point DrawLimbSystem::controlPoint(const LimbStyle& style, Point end) {
    // The angle points from the origin directly away from the end, and turns by up to a quarter
    // circle as the end comes closer. With maxDist 100, a distance of 100 gives no bend, 50 gives
    // 45 degrees and 0 gives 90.
    double angle = std::atan2(-end.y, -end.x);
    const double distance = std::hypot(end.x, end.y);
    if (distance < style.maxDist) {
        const double bend = std::numbers::pi / 2 * (style.maxDist - distance) / style.maxDist;
        angle += style.isBendForward ? bend : -bend;
    }
    return {style.offset * std::cos(angle), style.offset * std::sin(angle)};
}

const DrawLimbSystem::Strokes& DrawLimbSystem::strokesTo(const LimbStyle& style, Point end) {
    constexpr size_t maxStrokes = 4096;
    // The cache is emptied before the lookup, so the reference returned below stays valid until a
    // later call clears it.
    if (strokes_.size() >= maxStrokes) strokes_.clear();
    Strokes& strokes = strokes_[{end.x, end.y, style}];
    // A null line marks an entry that the lookup has just inserted.
    if (!strokes.line) {
        const Point control = controlPoint(style, end);
        const auto curve = [&](double width, Color color) -> SharedArt {
            return Drawing().lineStyle(width, color).moveTo(0, 0).curveTo(control.x, control.y, end.x, end.y).art();
        };
        strokes.line = curve(style.lineWidth, 0xFFFFFF);
        if (style.outlineWidth > 0) strokes.outline = curve(style.outlineWidth, style.outlineColor);
    }
    return strokes;
}

void DrawLimbSystem::updateNode(DrawLimbNode& node, double) {
    DrawLimb& limb = *node.drawLimb;
    const Ref<ColorAspectData> aspect = node.colorSet->getColorAspectLast();
    const std::optional<Color> color = aspect ? aspect->getAdjustedColor() : std::nullopt;
    const Point dist = limb.leader->position() - node.spatial->position();
    // The sum is not finite if either coordinate is infinite or NaN, so one test covers both.
    if (!color || !std::isfinite(dist.x + dist.y)) return;

    constexpr double humanScale = 0.36;
    // The threshold is in the character's local units, so a larger scale lowers it: 4 becomes 2 at
    // a scaleY of 0.72. The absolute value keeps it positive for a negative scale.
    const double threshold = redrawnThreshold * humanScale / std::abs(node.parent->parent->get<Spatial>()->scaleY);
    // previousDist is the distance at the last redraw, not at the last update, so slow movement
    // adds up until it passes the threshold.
    if (color == limb.previousColor && limb.style == limb.previousStyle &&
        std::abs(limb.previousDist.x - dist.x) < threshold && std::abs(limb.previousDist.y - dist.y) < threshold)
        return;

    if (!limb.stroke) {
        Container& container = *node.display->object<Container>();
        // The outline is added first so that it lies beneath the line.
        limb.outline = container.add(make<Shape>());
        limb.stroke = container.add(make<Shape>());
    }
    // Rounding makes nearby poses share a cache entry: 11.8 and 12.3 both become 12.
    const Strokes& strokes = strokesTo(limb.style, {std::round(dist.x), std::round(dist.y)});
    limb.outline->setArt(strokes.outline);
    limb.stroke->setArt(strokes.line);
    if (color != limb.previousColor) ColorUtil::colorize(limb.stroke, *color);
    limb.previousDist = dist;
    limb.previousStyle = limb.style;
    limb.previousColor = color;
}

} // namespace game
