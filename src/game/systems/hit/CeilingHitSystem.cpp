/*
 * Checks colliders that do not move downward for a ceiling, by sampled colour first and then by
 * clip, and on contact stops their vertical motion and records the ceiling as current hit.
 */
#include "game/systems/hit/CeilingHitSystem.h"

namespace game {

void CeilingHitSystem::updateNode(SceneCollisionNode& node, double) {
    Motion& motion = *node.motion;
    if (motion.velocity.y > 0 || (node.climbCollider && node.climbCollider->isHit)) return;

    Entity* ceiling = nullptr;
    if (const auto* painted = colors_.find(node.bitmapCollider->color)) ceiling = painted->entity;
    else if (const auto* clip = clips_.empty() ? nullptr : clips_.firstOverlapping(space().boxOf(node)))
        ceiling = clip->node->entity;
    if (!ceiling) return;

    motion.zeroMotion(Motion::Y);
    // A top extent of -40 moves the collider 20 down, away from the ceiling.
    motion.y -= extentsOf(node.edge).top() / 2;
    node.currentHit->hit = ceiling;
}

} // namespace game
