/*
 * Finds the floor under a collider by reading one vertical column of the hit bitmap from top to
 * bottom. Each update first clears the previous platform result, then stores the first accepted
 * colour and the height at which the feet would rest on it. The length of the column depends on
 * the step's movement and on whether the collider stood on its current hit.
 */
#include "game/systems/hit/BitmapPlatformCollisionSystem.h"

#include "game/systems/hit/BitmapCollisionSystem.h"
#include "platform/display/Drawing.h"

namespace game {

void BitmapPlatformCollisionSystem::beginStep() {
    if (canvas) canvas->drawing().clear();
}

void BitmapPlatformCollisionSystem::updateNode(BitmapPlatformCollisionNode& node, double time) {
    constexpr double reachAbove = 5, depth = 10, steepestRun = 0.6; // The steepest slope that is run down without a fall.
    if (!area() || (!node.platformCollider && !node.bouncePlatformCollider)) return;
    BitmapCollider& collider = *node.bitmapCollider;
    collider.platformColor = 0;
    collider.platformHitX = collider.platformHitY = notGiven;

    const Motion& motion = *node.motion;
    const Point move = motion.totalVelocity * time;
    const double bottom = extentsOf(node.edge).bottom(), x = area()->fold(motion.x);
    const bool stood = motion.previousY == node.currentHit->hitY;
    // A collider that stood looks further down the faster it runs, so it follows a slope: a
    // sideways move of 30 reaches 18 below the feet instead of 10.
    const double reachBelow = stood ? std::max(depth, std::ceil(std::abs(move.x) * steepestRun)) : depth;
    // With that 18 and a fall of 12, the length is 5 + 18 + 30 + 12 = 65, so the column starts 47
    // above the feet. A fast rise makes the length negative, and then nothing is sampled.
    const double length =
        std::min(std::trunc(reachAbove + reachBelow + std::abs(move.x) + move.y), std::ceil(area()->extent()));
    if (!std::isfinite(length)) return;

    for (double rise = length; rise >= 0; --rise) {
        const Point point{x, motion.y + bottom + reachBelow - rise};
        const Color color = area()->colorAt(point);
        if (canvas) markSample(*canvas, point, color);
        const HitData* hit = color ? area()->hitOf(color, true) : nullptr;
        if (!hit || (node.validHit && !node.validHit->accepts(hit->id))) continue;
        collider.platformColor = color;
        collider.platformHitX = motion.x;
        // Stored as the height of the origin, not of the feet, so it can be compared with the
        // motion's y.
        collider.platformHitY = point.y - bottom;
        return;
    }
}

} // namespace game
