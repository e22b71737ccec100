/*
 * Catches a collider that reached the bottom of its bounds without being hit, and gives it one
 * shared entity as its current hit. The setter fills that entity, and the update reads its sounds
 * and the sticky flag. Whatever sets isHit for real platforms must run earlier in the step,
 * because a set flag skips the collider here.
 */
#include "game/systems/hit/BaseGroundHitSystem.h"

#include "game/data/scene/hit/HitType.h"
#include "game/util/EntityUtils.h"

namespace game {

void BaseGroundHitSystem::setBaseGroundHitData(const Ref<HitData>& data, const Ref<EventSounds>& sounds) {
    if (!ground_) ground_ = make<Entity>();
    if (const auto* surface = dynamic_cast<MoverHitData*>(std::as_const(data->components)[HitType::PLATFORM].get())) {
        ground_->add<hit::Platform>()->friction = surface->friction;
        sticky_ = surface->stickToPlatforms;
    }
    ground_->add(data);
    ground_->getOrAdd<HitAudioData>()->follow(sounds, shellApi);
}

void BaseGroundHitSystem::updateNode(BoundsCollisionNode& node, double) {
    if (node.collider->isHit || !node.bounds->bottom) return;
    node.collider->isHit = node.collider->baseGround = true;
    node.currentHit->hit = ground_;

    Motion& motion = *node.motion;
    // Without stickiness, a collider that is not falling keeps its velocity and acceleration, so a
    // jump can leave the ground.
    if (!sticky_ && motion.velocity.y <= 0) return;
    if (motion.acceleration.y > 0 && ground_) EntityUtils::playAudioAction(node.hitAudio, ground_->get<HitAudioData>());
    motion.acceleration.y = motion.velocity.y = 0;
}

} // namespace game
