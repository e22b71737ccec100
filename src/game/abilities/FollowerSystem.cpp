/*
 * Steers a pet by a spring towards a place beside its holder, with a small random offset that
 * changes whenever the pet gets near. Velocity is counted per step and not multiplied by time, so
 * the constants suit only the step length set in the constructor.
 */
#include "game/abilities/FollowerSystem.h"

#include "engine/util/Utils.h"

namespace game {

void FollowerSystem::updateNode(FollowerNode& node, double) {
    constexpr double behind = 50, above = 70, stiffness = 1.0 / 80, nearEnough = 5, drift = 20, tiltPerSpeed = 3;
    Follower& pet = *node.follower;
    Spatial& spatial = *node.spatial;
    const Spatial& holder = *node.targetSpatial->target;

    const Point place = holder.position() + pet.offset + Point{std::copysign(behind, holder.scaleX), -above};
    const Point pull = place - spatial.position();
    // From rest, a pull of 80 gives a velocity of 0.92 and thus a tilt of 2.76 degrees.
    pet.velocity = (pet.velocity + pull * stiffness) * pet.damp;
    spatial.setPosition(spatial.position() + pet.velocity);
    spatial.rotation = tiltPerSpeed * pet.velocity.x;
    if (pull.length() < nearEnough)
        pet.offset = {Utils::randNumInRange(-drift, drift), Utils::randNumInRange(-drift, drift)};

    // The pet turns only when its scale's sign disagrees with its side of the holder; exactly
    // above the holder it stays as it is.
    if (pet.flipDisabled || !((spatial.x - holder.x) * spatial.scaleX < 0)) return;
    spatial.scaleX = -spatial.scaleX;
    // The part's own negative scale cancels that of the pet.
    if (pet.flipClip) pet.flipClip->setScaleX(spatial.scaleX > 0 ? 1 : -1);
    if (pet.swapTimeline) pet.swapTimeline->gotoAndStop(spatial.scaleX > 0 ? 0 : 1);
}

} // namespace game
