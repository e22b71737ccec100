/*
 * Tests each collider that falls fast enough against bounce pads, by platform colour first and by
 * clip only if no colour matches. Either way the same helper throws it, records the pad as current
 * hit and plays sound and animation. The platform colour must have been sampled before this runs.
 */
#include "game/systems/hit/BounceHitSystem.h"

#include "game/components/timeline/Timeline.h"
#include "game/util/EntityUtils.h"

namespace game {

namespace {
template <class PadNode> void throwOffPad(SceneCollisionNode& node, const PadNode& padNode) {
    constexpr int bounceFrame = 2;
    const hit::Bounce& pad = *padNode.hit;
    // The pad adds to the sideways speed but replaces the fall, so the height of the bounce does
    // not depend on the depth of the drop.
    node.motion->velocity = {node.motion->velocity.x + pad.velocity.x, pad.velocity.y};
    node.currentHit->hit = padNode.entity;
    EntityUtils::playAudioAction(node.hitAudio, padNode.hitAudioData);
    if (pad.animate && pad.timeline && pad.timeline->has<Timeline>())
        pad.timeline->get<Timeline>()->gotoAndPlay(bounceFrame);
}
} // namespace

void BounceHitSystem::updateNode(SceneCollisionNode& node, double) {
    if (node.motion->velocity.y <= MINIMUM_BOUNCE_VELOCITY) return;
    if (const auto* pad = colors_.find(node.bitmapCollider->platformColor, node.validHit))
        return throwOffPad(node, *pad);
    if (clips_.empty()) return;
    if (const auto* pad = clips_.firstOverlapping(space().boxOf(node), node.validHit)) throwOffPad(node, *pad->node);
}

} // namespace game
