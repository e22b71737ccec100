/*
 * Clears all contacts, then visits each pair once by starting the inner walk behind the outer
 * node. A contact is written to both sides, so a node that touches several others keeps the data
 * of the last pair visited.
 */
#include "game/systems/hit/ProximityHitSystem.h"

namespace game {

namespace {

bool inProximity(const ProximityHitNode& a, const ProximityHitNode& b) {
    const Point delta = b.spatial->position() - a.spatial->position();
    // A positive range on the first node decides alone, by distance. Otherwise the sizes are
    // added: widths of 20 and 30 touch while the centres are at most 50 apart on x.
    if (a.hit->hitRange > 0) return delta.length() < a.hit->hitRange;
    return a.hit->hitWidth > 0 && std::abs(delta.x) <= a.hit->hitWidth + b.hit->hitWidth &&
           std::abs(delta.y) <= a.hit->hitHeight + b.hit->hitHeight;
}

void recordContact(ProximityHit& hit, const ProximityHitNode& other) {
    hit.isHit = true;
    hit.colliderX = other.spatial->x;
    hit.colliderY = other.spatial->y;
    hit.colliderWidth = other.hit->hitWidth;
    hit.colliderHeight = other.hit->hitHeight;
    hit.colliderId = other.id->id;
    hit.colliderEntity = other.entity;
}

} // namespace

void ProximityHitSystem::update(double) {
    for (ProximityHitNode& node : nodes_) {
        // Sleeping nodes are cleared too, so they hold no old hit. The remaining contact fields
        // keep their last values and are current only while isHit is set.
        node.hit->isHit = false;
        node.hit->colliderId.clear();
    }
    for (ProximityHitNode& a : nodes_) {
        if (a.entity->isSleeping()) continue;
        for (Node* next = a.next; next; next = next->next) {
            auto& b = static_cast<ProximityHitNode&>(*next);
            if (b.entity->isSleeping() || !inProximity(a, b)) continue;
            recordContact(*a.hit, b);
            recordContact(*b.hit, a);
        }
    }
}

} // namespace game
