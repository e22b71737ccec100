/*
 * Looks for the water that a collider touches, turns its depth into a vertical acceleration, and
 * splashes on entry. The depth and submerged share must be stored before buoyancy is worked out,
 * since that step reads them back from the collider. The entered flag lasts from step to step, so
 * that one stay in the water makes one entry splash.
 */
#include "game/systems/hit/WaterHitSystem.h"

#include "engine/components/Sleep.h"
#include "engine/util/PerformanceUtils.h"
#include "game/components/Emitter.h"
#include "game/effects/WaterSplash.h"
#include "game/util/EmitterCreator.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "platform/base/random.h"

namespace game {

void WaterHitSystem::updateNode(WaterCollisionNode& node, double) {
    if (!area()) return;
    WaterCollider& collider = *node.collider;
    // One step without water is forgiven: contact leaves hitTimer at 1, the first miss counts it
    // down, and the second clears the flags. A body that bobs out for a single step therefore does
    // not splash again.
    if (const std::optional<Contact> contact = findWater(node)) immerse(node, *contact);
    else if (collider.hitTimer > 0) --collider.hitTimer;
    else collider.entered = collider.isHit = collider.surface = false;
}

// The first match wins: colour water at the sampled centre, then scene-wide colour water if that
// sample is 0, then the clips in their order.
std::optional<WaterHitSystem::Contact> WaterHitSystem::findWater(const WaterCollisionNode& node) const {
    const auto contact = [](const auto& water, double surface) {
        return Contact{water.entity, water.hit, water.hitAudioData, surface};
    };
    const auto sceneWide = [&](const auto& water) {
        constexpr double surfaceAboveScene = -100;
        node.collider->entered = true; // Nobody enters such water, so there is no splash.
        return contact(water, surfaceAboveScene);
    };

    if (const BitmapCollider* sample = node.bitmapCollider) {
        if (const auto* water = colors_.find(sample->centerColor)) {
            // Climbs from the sampled centre to the first pixel of another colour, whose y serves
            // as the surface.
            double y = std::trunc(sample->centerHitY);
            while (area()->colorAt({sample->centerHitX, y}) == sample->centerColor) --y;
            return contact(*water, y);
        }
        if (!sample->centerColor)
            for (const auto& water : colors_)
                if (water.hit->sceneWide) return sceneWide(water);
    }

    const Rectangle body = clips_.empty() ? Rectangle{} : space().boxOf(node);
    for (const auto& clip : clips_) {
        if (clip.node->hit->sceneWide) return sceneWide(*clip.node);
        // The surface is the clip's origin, not the top of its box.
        if (clip.box.intersects(body)) return contact(*clip.node, std::trunc(clip.origin.y));
    }
    return std::nullopt;
}

void WaterHitSystem::immerse(WaterCollisionNode& node, const Contact& contact) const {
    WaterCollider& collider = *node.collider;
    const Rectangle& extents = node.edge->rectangle;
    collider.hitTimer = 1;
    collider.floats = collider.density < contact.water->density;
    collider.densityHit = contact.water->density;
    // With the bottom edge at 330, the surface at 300, no offset and a height of 120, the depth is
    // 30 and a quarter is submerged. A body without height counts as wholly submerged, which
    // avoids dividing by zero.
    collider.depth = node.motion->y + extents.bottom() - (contact.surface + collider.surfaceOffset);

    if (collider.depth > 0) {
        collider.isHit = true;
        collider.percentSubmerged = extents.height > 0 ? std::min(collider.depth / extents.height, 1.) : 1;
        collider.surface = collider.percentSubmerged < 1;
        const bool standing = node.platformCollider && node.platformCollider->isHit;
        // Leaving here does not set the entered flag, so a wader who has not splashed yet does so
        // once he loses his footing.
        if (standing && (collider.surface || !collider.floats)) return; // It wades, or walks on the bottom.
        // Slows the fall once, on entry, so it has to run before the flag is set below. The
        // viscosity applies in each step.
        if (!collider.entered) node.motion->velocity.y *= collider.surfaceResistance;
        applyBuoyancy(node, contact);
        node.motion->velocity = node.motion->velocity * contact.water->viscosity;
    }

    if (std::exchange(collider.entered, true)) return;
    if (node.currentHit) node.currentHit->hit = contact.entity;
    splash(node, contact, node.motion->x);
}

void WaterHitSystem::applyBuoyancy(WaterCollisionNode& node, const Contact& contact) const {
    constexpr double areaPerVolume = 1000, minDensity = 0.1, splashingShare = 0.45;
    const WaterCollider& collider = *node.collider;
    const double waterDensity = contact.water->density;

    double density = collider.density;
    // Keeps the body as much lighter than this water as it would be in water of density 1. In
    // water of 1.5, a density of 0.8 becomes 1.3.
    if (collider.floatAtSurface && collider.surface && waterDensity != 1)
        density = std::max(minDensity, waterDensity - (1 - density));

    // Riders make a platform heavier, so it settles deeper. While little of it is submerged, it
    // may splash in each step at a random place along its width, regardless of the entered flag.
    if (node.platform && node.riders && node.riders->hasEntities()) {
        const DisplayObject* art = node.display->displayObject;
        if (art && collider.percentSubmerged < splashingShare &&
            PerformanceUtils::qualityLevel > PerformanceUtils::QUALITY_MEDIUM)
            splash(node, contact, node.motion->x + (0.5 - randomUnit()) * art->width());
        density += playerWeight * static_cast<double>(node.riders->entities.size());
    }

    // Archimedes' principle: the body's weight minus that of the water it displaces.
    const double volume = node.edge->rectangle.width * node.edge->rectangle.height / areaPerVolume;
    // A box of 100 by 50 has volume 5. At density 0.5 in water of density 1, the force is zero
    // when half submerged, and -2.5 times gravity, thus upwards, when fully submerged.
    const double force = volume * (density - collider.percentSubmerged * waterDensity) * MotionUtils::GRAVITY;
    // Replaces the vertical acceleration instead of adding to it, as the force already contains
    // the weight. A result that is not finite leaves the old value.
    if (std::isfinite(force)) node.motion->acceleration.y = force * collider.dampener;
}

void WaterHitSystem::splash(WaterCollisionNode& node, const Contact& contact, double x) const {
    if (node.collider->ignoreSplash) return;
    // The sound needs no display parent, so it plays even where no effect can be placed.
    EntityUtils::playAudioAction(node.hitAudio, contact.sounds);
    const Ref<Container> layer = node.display->displayObject ? node.display->displayObject->parent() : nullptr;
    if (!layer) return;

    const Motion& motion = *node.motion;
    const bool limited = motion.maxVelocity.y > 0 && motion.maxVelocity.y != Motion::unlimited;
    // A velocity of 100 with a maximum of 400 gives size 0.75; from half the maximum upwards the
    // size is 1, as it is without a limit.
    const double size = limited ? std::min(std::abs(motion.velocity.y) / motion.maxVelocity.y + 0.5, 1.) : 1;
    const Ref<Entity> effect =
        EmitterCreator::create(EntityUtils::getOwningGroup(node.entity), layer,
                               preset<WaterSplash>(size, contact.water->splashColor1, contact.water->splashColor2));
    effect->get<Spatial>()->setPosition({x, contact.surface});
    effect->getOrAdd<Sleep>();
    effect->get<Emitter>()->remove = effect->get<Emitter>()->removeOnSleep = true;
}

} // namespace game
