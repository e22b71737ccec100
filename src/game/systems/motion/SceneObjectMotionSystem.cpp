/*
 * Adjusts the motion of loose objects on each step, from the bounds they reached and the colliders
 * that report a hit. The order counts: rebound changes the velocity before roll reads it, and a
 * platform's slope is applied after the roll. Contact of any kind then decides on gravity and
 * friction.
 */
#include "game/systems/motion/SceneObjectMotionSystem.h"

#include "game/components/motion/physics.h"

#include <cmath>

namespace game {

namespace {

// The sign comes from the edge and not from the old velocity, so an object that is already heading
// back is not turned round again. With a factor of 0.5, a y of 200 at the bottom becomes -100.
void rebound(Point& velocity, const MotionBounds& reached, double factor) {
    const Point speed{std::abs(velocity.x) * factor, std::abs(velocity.y) * factor};
    if (reached.bottom) velocity.y = -speed.y;
    else if (reached.top) velocity.y = speed.y;
    if (reached.left) velocity.x = speed.x;
    else if (reached.right) velocity.x = -speed.x;
}

// One revolution per circumference travelled. The Spatial's width is no use here, since it changes as the art rotates.
void roll(Motion& motion, const DisplayObject& art, const Spatial& spatial, double time) {
    const double width = art.localBounds().box().width * std::abs(spatial.scaleX);
    // A width of 40 at speed 60 for 0.1 seconds turns about 17 degrees. A width of 0 gives no
    // finite angle and is skipped below.
    const double angle = 360 * motion.velocity.x * time / (std::numbers::pi * width);
    if (std::isfinite(angle)) motion.rotation += angle;
}

// A collider that is absent counts as not hit.
template <class... Colliders> bool anyHit(const Colliders&... colliders) {
    return ((colliders && colliders->isHit) || ...);
}

// Brings a slope into the range from -90 to 90 degrees.
double upright(double degrees) { return degrees < -90 ? degrees + 180 : degrees >= 90 ? degrees - 180 : degrees; }

} // namespace

void SceneObjectMotionSystem::updateNode(SceneObjectMotionNode& node, double time) {
    const SceneObjectMotion& settings = *node.sceneObjectMotion;
    Motion& motion = *node.motion;
    if (node.motionBounds) rebound(motion.velocity, *node.motionBounds, settings.edgeReboundFactor);
    if (settings.rotateByVelocity && node.display && node.display->displayObject)
        roll(motion, *node.display->displayObject, *node.spatial, time);
    // This assigns the rotation outright, so the slope wins over the roll. A slope of 170 becomes
    // -10.
    if (settings.rotateByPlatform && anyHit(node.bouncePlatformCollider))
        motion.rotation = upright(node.bouncePlatformCollider->collisionAngleDegrees);

    const bool grounded =
        anyHit(node.bouncePlatformCollider, node.platformCollider, node.waterCollider, node.radialCollider);
    if (settings.applyGravity && !grounded) motion.acceleration.y = MotionUtils::GRAVITY;
    // A setting of 0 leaves the friction to others; any other value is rewritten on each step,
    // with 0 in the air.
    if (settings.platformFriction != 0) motion.friction.x = grounded ? settings.platformFriction : 0;
}

} // namespace game
