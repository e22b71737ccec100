/*
 * Bounces colliders by scaling the part of their velocity that is normal to the surface, using the
 * sum of the surface's and the collider's bounce. A step clears the collision angle and looks up
 * the sampled colour; only without a match are the clips tested. Both routes record the hit, and
 * for a moving collider they settle slow motion on level ground before they scale the velocity.
 * Nothing happens in a scene without a hit area.
 */
#include "game/systems/hit/PlatformReboundHitSystem.h"

#include "game/systems/hit/SurfaceFrame.h"
#include "game/systems/hit/platformGeometry.h"
#include "game/util/EntityUtils.h"

namespace game {

namespace {

// Slopes below this many radians count as level. The sampling ring measures 0.065 on level ground.
constexpr double levelSlope = 0.08;

// The whole speed is compared, but only the vertical part is cleared. With a rest velocity of 20,
// a velocity of (12, 9) has a length of 15 and becomes (12, 0), so the collider can still slide.
void restIfSlow(Motion& motion) {
    if (motion.velocity.length() < motion.restVelocity) motion.acceleration.y = motion.velocity.y = 0;
}

// Keeps the recorded hit position equal to the corrected position of the collider.
void placeRebounder(PlatformReboundCollisionNode& node, Point position) {
    node.motion->x = node.currentHit->hitX = position.x;
    node.motion->y = node.currentHit->hitY = position.y;
}

} // namespace

void PlatformReboundHitSystem::updateNode(PlatformReboundCollisionNode& node, double time) {
    if (!area()) return;
    node.collider->collisionAngleDegrees = 0;
    if (const auto* surface = colors_.find(node.bitmapCollider->platformColor)) return bounceOnColor(node, *surface);

    const Motion& motion = *node.motion;
    const double bottom = extentsOf(node.edge).bottom();
    for (const auto& platform : clips_) {
        if (!touchesPlatform(platform, {motion.x, motion.y + bottom}, motion.totalVelocity.y * time)) continue;
        if (platform.node->entity == node.entity || !accepts(node.validHit, platform.node->id)) continue;
        const PlatformPose pose(platform);
        // The loop does not stop at a hit. The last platform touched is the one recorded, and
        // later platforms are tested against the motion that an earlier bounce has left.
        node.currentHit->hit = platform.node->entity;
        node.collider->isHit = true;
        node.collider->collisionAngleDegrees = pose.rotation();
        if (motion.velocity != Point{}) bounceOnClip(node, pose);
    }
}

void PlatformReboundHitSystem::bounceOnColor(PlatformReboundCollisionNode& node,
                                             const ColorHitNode<hit::PlatformRebound>& surface) const {
    constexpr double audibleSpeed = 100;
    Motion& motion = *node.motion;
    node.currentHit->hit = surface.entity;
    node.collider->isHit = true;
    // A collider at rest has nothing to reflect. Its vertical acceleration is cleared so that it
    // does not start to sink, and its position stays as it is.
    if (motion.velocity == Point{}) {
        motion.acceleration.y = 0;
        return;
    }

    const double bottom = extentsOf(node.edge).bottom();
    // Climbs until the pixel above the feet has another colour. With a bottom of 20, a start at 80
    // and paint from row 97 down, rows 99, 98 and 97 match and 96 does not, so y ends at 77 and
    // the feet at 97.
    double y = node.bitmapCollider->platformHitY;
    while (area()->colorAt({motion.x, y + bottom - 1}) == surface.bitmapHit->color) --y;
    placeRebounder(node, {motion.x, y});

    // Every painted colour counts as ground here, so a border between two colours is not measured
    // as an edge.
    double slope = area()->slopeAt({motion.x, y + bottom}, [](Color color) { return color != 0; });
    // The limit is about 4.6 degrees. Setting the slope to 0 keeps the measuring error on level
    // ground from turning a bounce sideways.
    if (std::abs(slope) < levelSlope) {
        slope = 0;
        restIfSlow(motion);
    }
    const auto* data = dynamic_cast<const MoverHitData*>(surface.bitmapHit->data.get());
    motion.velocity =
        SurfaceFrame(slope).scaleNormal(motion.velocity, (data ? data->bounce : 0) + node.collider->bounce);
    if (motion.velocity.y > audibleSpeed && motion.acceleration.y > 0)
        EntityUtils::playAudioAction(node.hitAudio, surface.hitAudioData);
    node.collider->collisionAngleDegrees = slope * 180 / std::numbers::pi;
}

void PlatformReboundHitSystem::bounceOnClip(PlatformReboundCollisionNode& node, const PlatformPose& platform) {
    Motion& motion = *node.motion;
    const double slope = platform.rotation() * std::numbers::pi / 180;
    if (std::abs(slope) < levelSlope) restIfSlow(motion);

    const SurfaceFrame frame(slope);
    if (frame.toLocal(motion.velocity).y < 0) return; // It is moving away already.
    motion.velocity = frame.scaleNormal(motion.velocity, platform.ground.bounce + node.collider->bounce);

    // The offset already follows the slope, so it is added to the surface's height at the platform's origin.
    const Point origin = platform.position();
    // The distance along the surface is kept, and the feet are lifted along its normal. On a level
    // platform at x 100, a collider at x 130 with a bottom of 20 gets the offset (30, -20).
    const double along = frame.toLocal(positionOf(motion) - origin).x;
    const Point offset = frame.toScene({along, -extentsOf(node.edge).bottom()});
    placeRebounder(node, Point{origin.x, platform.surfaceAt(origin.x)} + offset);
}

} // namespace game
