/*
 * Treats both bodies as circles whose radii are their right extents, and drives them apart along
 * the line between their centres. When both have a mass, each gains velocity in proportion to the
 * other's.
 */
#include "game/systems/hit/SceneObjectHitCircleSystem.h"

#include "game/util/MotionUtils.h"

namespace game {

bool SceneObjectHitCircleSystem::collide(Pusher& pusher, SceneObjectHitNode& object) const {
    Motion& motion = *pusher.motion;
    const Point center = MotionUtils::positionOf(object), delta = center - positionOf(motion);
    const double overlap = extentsOf(pusher.edge).right() + extentsOf(object.edge).right() - delta.length();
    pusher.collider->isHit = overlap > 0;
    if (!pusher.collider->isHit) return false;

    // Coinciding centres give no direction, so the x axis stands in and avoids a division by zero.
    const Point normal = delta == Point{} ? Point{1, 0} : delta * (1 / delta.length());
    // With radii 20 and 30 at a distance of 40, the overlap is 10 and each moves 7, ending 54
    // apart.
    const Point shift = normal * (overlap * SPRING_COLLISION);
    const bool weighed = pusher.mass && object.mass;

    motion.x -= shift.x;
    motion.y -= shift.y;
    motion.velocity = motion.velocity - shift * (weighed ? object.mass->mass : 1);
    if (Motion* other = object.motion) {
        other->x += shift.x;
        other->y += shift.y;
        other->velocity =
            other->velocity + shift * (weighed ? pusher.mass->mass : 1) + normal * object.hit->minImpulseVelocity;
    } else object.spatial->setPosition(center + shift);
    setPushFlags(pusher, object);
    return true;
}

} // namespace game
