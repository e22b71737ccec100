/*
 * Decides anew in each step whether a collider is on something climbable, by the colour at its
 * centre or by a clip at its feet, and whether it stands just above a clip.
 */
#include "game/systems/hit/ClimbHitSystem.h"

namespace game {

void ClimbHitSystem::updateNode(ClimbCollisionNode& node, double) {
    Motion& motion = *node.motion;
    // Assumes a hit, which the last branch takes back, and keeps the old flag so that a clip
    // centres the collider only when climbing starts.
    const bool wasClimbing = std::exchange(node.collider->isHit, true);
    const Color color = node.bitmapCollider ? node.bitmapCollider->centerColor : 0;
    const Point feet{motion.x, motion.y + extentsOf(node.edge).bottom()};

    if (const auto* painted = colors_.find(color, node.validHit)) node.currentHit->hit = painted->entity;
    else if (const auto* clip = clips_.firstAt(feet, node.validHit)) {
        if (!wasClimbing) motion.x = clip->origin.x;
        node.currentHit->hit = clip->node->entity;
    } else node.collider->isHit = false;

    constexpr Point justBelow{0, 20};
    node.collider->isAtTop = !node.collider->isHit && clips_.firstAt(feet + justBelow, node.validHit);
}

} // namespace game
