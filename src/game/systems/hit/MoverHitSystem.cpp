/*
 * Applies at most one mover to each collider per step. A painted mover that matches either of the
 * two sampled colours comes first, and the clips are tried only when no colour matches.
 */
#include "game/systems/hit/MoverHitSystem.h"

namespace game {

namespace {
void applyMover(SceneCollisionNode& node, const hit::Mover& mover, EntityIdList* hits) {
    Motion& motion = *node.motion;
    // An override replaces the collider's own velocity, while other movers set the separate parent
    // velocity. Values that a mover leaves unset do not touch the motion.
    if (mover.velocity) (mover.overrideVelocity ? motion.velocity : motion.parentVelocity) = *mover.velocity;
    if (mover.acceleration) motion.parentAcceleration = *mover.acceleration;
    // NaN marks an unset spin, since 0 is a valid one.
    if (!std::isnan(mover.rotationVelocity)) motion.parentRotationVelocity = mover.rotationVelocity;
    if (mover.friction) motion.parentFriction = *mover.friction;
    if (hits) hits->add(*node.entity);
}
} // namespace

void MoverHitSystem::updateNode(SceneCollisionNode& node, double) {
    const BitmapCollider& sample = *node.bitmapCollider;
    if (sample.centerColor || sample.platformColor)
        for (const auto& mover : colors_)
            if (mover.bitmapHit->color == sample.centerColor || mover.bitmapHit->color == sample.platformColor)
                return applyMover(node, *mover.hit, mover.hits);
    if (const auto* mover = clips_.firstAt(positionOf(*node.motion)))
        applyMover(node, *mover->node->hit, mover->node->hits);
}

} // namespace game
