/*
 * Wipes the contact results left on entities, so that whatever is found later in the step stands
 * for that step alone. Sleeping entities keep their flags and samples, while hit lists are emptied
 * whether or not their entity sleeps.
 */
#include "game/systems/hit/ResetColliderFlagSystem.h"

namespace game {

void ResetColliderFlagSystem::update(double) {
    for (PlatformCollisionNode& node : platformColliders_) {
        if (node.entity->isSleeping()) continue;
        node.collider->isHit = node.collider->baseGround = false;
        node.currentHit->hit = nullptr;
    }
    for (PlatformReboundCollisionNode& node : reboundColliders_) {
        if (node.entity->isSleeping()) continue;
        node.collider->isHit = false;
        node.currentHit->hit = nullptr;
    }
    for (BitmapCollisionNode& node : bitmapColliders_) {
        if (node.entity->isSleeping()) continue;
        BitmapCollider& collider = *node.collider;
        collider.color = collider.centerColor = 0;
        collider.hitX = collider.hitY = collider.centerHitX = collider.centerHitY = notGiven;
    }
    for (MovieClipHitNode& node : movieClipHits_)
        if (!node.entity->isSleeping()) node.hit->isHit = false;
    // There is no sleep check, because sleeping scene objects can still gain entries, which would
    // pile up from step to step.
    for (HitEntityListNode& node : hitLists_) node.hits->entities.clear();
}

} // namespace game
