/*
 * Provides the geometry that the hit systems share. SceneSpace finds the way from the stage back
 * to the scene and measures art into a HitShape, which then answers whether a point, or a way
 * between two points, meets the art. Art is measured where its entity has settled, which can
 * differ from where it is displayed.
 */
#include "game/systems/hit/HitSystem.h"

namespace game {

// Prefers the previous position of the motion, and falls back to the spatial one if there is no
// motion or a previous coordinate is not finite.
Point settledPosition(const Spatial& spatial, const Motion* motion) {
    const bool simulated = motion && std::isfinite(motion->previousX + motion->previousY);
    return simulated ? Point{motion->previousX, motion->previousY} : spatial.position();
}

bool HitShape::paintedAt(Point point) const {
    // The point is taken back into the art's own coordinates. Art scaled to nothing has no inverse
    // and counts as unpainted.
    return toScene.invertible() && art->paintedAt(toScene.inverted().apply(point));
}

std::optional<Point> HitShape::firstOnWay(Point from, Point to) const {
    const Point move = to - from;
    // Samples lie 2 apart, but long ways are limited to about 1000 of them: a way of 500 takes 250
    // steps, and one of 5000 is sampled every 5.
    const double length = move.length(), spacing = std::max(2., length / 1000);
    if (!std::isfinite(length)) return contains(to) ? std::optional(to) : std::nullopt;
    const bool apart = std::max(from.x, to.x) < box.left() || std::min(from.x, to.x) > box.right() ||
                       std::max(from.y, to.y) < box.top() || std::min(from.y, to.y) > box.bottom();
    // Skips the sampling if the way lies wholly to one side of the box.
    if (apart) return std::nullopt;
    for (double way = 0; way < length; way += spacing) {
        const Point point = from + move * (way / length);
        if (contains(point)) return point;
    }
    // The loop stops short of the end, so the end is tested here. This also covers a way of length
    // 0.
    return contains(to) ? std::optional(to) : std::nullopt;
}

SceneSpace::SceneSpace(const Container* layer, const ShellApi* shellApi) : layer_(layer) {
    Matrix toStage;
    if (layer) toStage = layer->toStage();
    else if (shellApi) {
        // Two mapped points are enough for scale and offset, as this mapping is taken to have no
        // rotation.
        const Point origin = shellApi->sceneToStage({}), unit = shellApi->sceneToStage({1, 1}) - origin;
        toStage = {unit.x, 0, 0, unit.y, origin.x, origin.y};
    }
    if (toStage.invertible()) fromStage_ = toStage.inverted();
}

HitShape SceneSpace::measure(DisplayObject& art, const Spatial& spatial, const Motion* motion) const {
    // The shift from the displayed to the settled position. It is added to box, origin and matrix
    // alike, so that all three agree.
    Point lag = settledPosition(spatial, motion) - spatial.position();
    if (!std::isfinite(lag.x + lag.y)) lag = {};
    // A direct child of the layer needs no round trip through the stage, and so no rounding that depends on the camera.
    Matrix toScene = layer_ && art.parent() == layer_ ? art.matrix() : fromStage_ * art.toStage();
    toScene.x += lag.x;
    toScene.y += lag.y;
    return {art.boundsThrough(toScene).box(), art.position() + lag, toScene, &art};
}

} // namespace game
