#include "game/systems/hit/PlatformHitSystem.h"

#include "game/systems/hit/platformGeometry.h"
#include "game/util/EntityUtils.h"

namespace game {

namespace {

// Puts the collider at height y if the platform may catch it, and returns whether it did.
bool tryCatch(PlatformCollisionNode& node, Entity& platform, HitAudioData* sounds, double y, bool sticky) {
    constexpr double dropThroughDepth = 10;
    Motion& motion = *node.motion;
    PlatformCollider& collider = *node.collider;
    CurrentHit& current = *node.currentHit;

    const bool descends = motion.velocity.y >= 0 || motion.parentAcceleration.y > 0 || motion.parentVelocity.y > 0;
    if (!std::isfinite(y) || (!sticky && !descends)) return false;
    if (collider.ignoreNextHit && y - current.hitY <= dropThroughDepth) return false;

    collider.ignoreNextHit = false;
    collider.isHit = true;
    motion.y = y;
    current.hit = &platform;
    current.hitX = motion.x;
    current.hitY = y;

    if (!sticky && motion.velocity.y <= 0) return true;
    if (motion.acceleration.y > 0) {
        EntityUtils::playAudioAction(node.hitAudio, sounds);
        EntityUtils::playEmitterAction(node.emitterHit, platform.get<EmitterHitData>());
    }
    if (collider.adjustMotion) motion.acceleration.y = motion.velocity.y = 0;
    return true;
}

} // namespace

// A tween moves a lift between the steps, and without a Motion. So the feet that it has overtaken are looked for as far
// below it as it has risen.
void PlatformHitSystem::beginStep() {
    clips_.collect(space());
    for (const Clips::Entry& platform : clips_) {
        hit::Platform& hit = *platform.node->hit;
        const double rise = std::exchange(hit.lastY, platform.origin.y) - platform.origin.y;
        hit.rise = !platform.node->motion && rise > 0 ? std::min(rise, MIN_HIT_DIST) : 0;
    }
}

void PlatformHitSystem::updateNode(PlatformCollisionNode& node, double time) {
    node.collider->collisionAngleDegrees = 0;

    if (const auto* platform = colors_.find(node.bitmapCollider->platformColor)) {
        const auto* data = dynamic_cast<const MoverHitData*>(platform->bitmapHit->data.get());
        const bool sticky = platform->hit->stickToPlatforms || (data && data->stickToPlatforms);
        const bool caught =
            tryCatch(node, *platform->entity, platform->hitAudioData, node.bitmapCollider->platformHitY, sticky);
        // A painted ledge is thick. The drop is measured from here on, or its lower part would catch the feet again.
        if (!caught && node.collider->ignoreNextHit) node.currentHit->hitY = node.motion->y;
        return;
    }

    const Motion& motion = *node.motion;
    const double bottom = extentsOf(node.edge).bottom();
    double drop = motion.totalVelocity.y * time;
    for (const Clips::Entry& platform : clips_) {
        if (!touchesPlatform(platform, {motion.x, motion.y + bottom}, drop + platform.node->hit->rise))
            continue;
        if (platform.node->entity == node.entity || !accepts(node.validHit, platform.node->id)) continue;
        if (!catchOnClip(node, platform, time)) continue;
        node.collider->collisionAngleDegrees = PlatformPose(platform).rotation();
        drop = 0;
    }
}

bool PlatformHitSystem::catchOnClip(PlatformCollisionNode& node, const Clips::Entry& platform, double time) {
    Motion& motion = *node.motion;
    const hit::Platform& hit = *platform.node->hit;
    const double y = PlatformPose(platform).surfaceAt(motion.x, hit.limitHitRectAngle) - extentsOf(node.edge).bottom();
    if (std::abs(y - motion.y) > std::max(MIN_HIT_DIST, std::ceil(motion.velocity.length()) * time)) return false;

    double lead = 0; // The surface is measured before this step's move, so a rider is placed ahead of it.
    if (const Motion* carrier = platform.node->motion) {
        if (carrier->velocity.x != 0) motion.parentVelocity.x = carrier->velocity.x;
        lead = carrier->velocity.y * time * (carrier->velocity.y > 0 ? 0.5 : 1);
    }
    return tryCatch(node, *platform.node->entity, platform.node->hitAudioData, y + lead,
                    hit.stickToPlatforms || lead != 0);
}

} // namespace game
