/*
 * Looks up hit colours in the hit bitmap, first under the collider's position and then along its
 * next step. The results go into the BitmapCollider, where other hit systems read them. A hit
 * needs both a painted colour and an entry for it in the area, and a ValidHit can refuse to have
 * it recorded.
 */
#include "game/systems/hit/BitmapCollisionSystem.h"

#include "platform/display/Drawing.h"

namespace game {

void markSample(Container& canvas, Point point, Color color) {
    canvas.drawing().lineStyle(4, color).moveTo(point.x, point.y).lineTo(point.x + 1, point.y + 1);
}

void BitmapCollisionSystem::beginStep() {
    if (canvas) canvas->drawing().clear();
}

void BitmapCollisionSystem::updateNode(BitmapCollisionNode& node, double time) {
    if (!area()) return;
    const Motion& motion = *node.motion;
    BitmapCollider& collider = *node.collider;
    const Point position{area()->fold(motion.x), motion.y};

    const HitData* center = area()->hitOf(area()->colorAt(position), false);
    if (center && (!node.validHit || node.validHit->accepts(center->id))) {
        collider.centerColor = center->color;
        collider.centerHitX = position.x;
        collider.centerHitY = position.y;
    }

    const Point velocity =
        motion.totalVelocity + (collider.addAccelerationToVelocityVector ? motion.acceleration : Point{});
    // The last position is kept only after a step without a hit, so it stays at the latest spot
    // from which the way was free.
    if (checkHits(position, velocity * time, node)) return;
    collider.lastX = position.x;
    collider.lastY = position.y;
}

bool BitmapCollisionSystem::checkHits(Point from, Point move, BitmapCollisionNode& node) const {
    const double length = move.length();
    if (length == 0 || !std::isfinite(length)) return false;
    BitmapCollider& collider = *node.collider;
    const Point unit{move.x / length, move.y / length};
    // Starts at the edge instead of the origin, scaled by direction. With a right extent of 20, a
    // move straight right starts 20 to the right, and a move straight left 20 to the left.
    if (collider.useEdge)
        from = from + Point{extentsOf(node.edge).right() * unit.x, extentsOf(node.edge).bottom() * unit.y};

    // Takes one sample per pixel, and the extra 1 carries the march up to or just past the end. A
    // move of 7.5 is sampled at distances 0 to 8.
    for (double distance = 0, end = std::min(length, area()->extent()) + 1; distance < end; ++distance) {
        const Point point = from + unit * distance;
        if (canvas) markSample(*canvas, point, 0x0000FF);
        const Color color = area()->colorAt(point);
        const HitData* hit = color ? area()->hitOf(color, false) : nullptr;
        if (!hit) continue;
        // A refused hit still ends the march and counts as met, but leaves the recorded colour and
        // point untouched.
        if (!node.validHit || node.validHit->accepts(hit->id)) {
            collider.color = color;
            collider.hitX = point.x, collider.hitY = point.y;
            collider.ratioX = unit.x, collider.ratioY = unit.y;
        }
        return true;
    }
    return false;
}

} // namespace game
