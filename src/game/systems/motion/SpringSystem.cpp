/*
 * Pulls a follower towards its resting point with a damped spring. nodeAdded can place it there at
 * the start; updateNode either settles it or moves it by the velocity kept in the Spring. That
 * velocity is a distance per update, since the elapsed time is ignored, so the swing depends on a
 * steady timestep.
 */
#include "game/systems/motion/SpringSystem.h"

namespace game {

// The leader must be set, which updateNode checks first. Rotation by velocity takes precedence.
static void rotate(const Spring& spring, Spatial& follower, double velocityX) {
    if (spring.rotateByVelocity()) follower.rotation = velocityX * spring.rotateRatio;
    else if (spring.rotateByLeader() && std::isfinite(spring.leader->rotation))
        follower.rotation = spring.leader->rotation * spring.rotateRatio;
}

void SpringSystem::nodeAdded(SpringNode& node) {
    const Spring& spring = *node.spring;
    if (!spring.startPositioned || !spring.leader) return;
    if (const Point target = spring.restingPoint(); std::isfinite(target.x + target.y))
        node.spatial->setPosition(target);
    if (spring.rotateByLeader() && std::isfinite(spring.leader->rotation))
        node.spatial->rotation = spring.leader->rotation;
}

void SpringSystem::updateNode(SpringNode& node, double) {
    Spring& spring = *node.spring;
    Spatial& spatial = *node.spatial;
    if (!spring.leader) return;
    const Point target = spring.restingPoint();
    if (!std::isfinite(target.x + target.y)) return;

    const Point distance = target - spatial.position();
    const auto small = [&](Point p) { return std::abs(p.x) < spring.threshold && std::abs(p.y) < spring.threshold; };
    // Both must be small: a follower that swings through the resting point at speed is close to
    // it, but not at rest.
    if (small(distance) && small(spring.velocity)) {
        if (distance != Point{}) spatial.setPosition(target);
        if (spring.rotatesAtRest) rotate(spring, spatial, 0);
        // This is dispatched on each update at rest, not just on arrival.
        spring.reachedLeader.dispatchInTurns();
        return;
    }

    // With a spring of 0.2 and a damp of 0.5, a distance of 100 from rest gives a velocity of 10;
    // at the remaining 90 it grows to 14.
    const Point velocity = (spring.velocity + distance * spring.spring) * spring.damp;
    if (!std::isfinite(velocity.x + velocity.y)) { // The follower has no position yet, or the spring is unstable.
        spring.velocity = {};
        return spatial.setPosition(target);
    }
    spring.velocity = velocity;
    spatial.setPosition(spatial.position() + velocity);
    rotate(spring, spatial, velocity.x);
}

} // namespace game
