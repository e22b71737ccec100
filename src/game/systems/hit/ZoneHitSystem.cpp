/*
 * Compares where a collider is now with the zones recorded on it, and signals each difference. A
 * zone tests the collider's box, or only its position against the zone's shape or box.
 */
#include "game/systems/hit/ZoneHitSystem.h"

namespace game {

namespace {

void updateMembership(ZoneCollisionNode& node, const ZoneHitNode& zoneNode, bool inside) {
    Map<Ref<hit::Zone>>& zones = node.collider->zones;
    if (!inside && !zones.has(zoneNode.id->id)) return;
    const std::string zoneId = zoneNode.id->id, colliderId = node.id->id; // Listeners may change the ids.
    const bool entering = !zones.has(zoneId);
    if (entering) zones[zoneId] = zoneNode.zone.get();
    const Ref<hit::Zone> zone = zones[zoneId];
    // The record changes before any signal goes out, so listeners find the new state. The local
    // reference still holds the zone after the erase.
    if (!inside) zones.erase(zoneId);

    // The first step inside sends entered and then inside; later ones send inside alone.
    if (entering) zone->entered.dispatchInTurns(zoneId, colliderId);
    (inside ? zone->inside : zone->exitted).dispatchInTurns(zoneId, colliderId);
}

} // namespace

void ZoneHitSystem::updateNode(ZoneCollisionNode& node, double) {
    if (zones_.empty()) return;
    const Point position = settledPosition(*node.spatial, node.motion);
    const Rectangle body = space().boxOf(node);
    for (const auto& area : zones_) {
        const hit::Zone& zone = *area.node->zone;
        if (zone.entitiesAddedTo == 0) continue; // A listener removed it during this step.
        const bool inside = !zone.pointHit    ? area.box.intersects(body)
                            : zone.shapeHit() ? area.contains(position)
                                              : area.box.contains(position);
        updateMembership(node, *area.node, inside);
    }
}

} // namespace game
