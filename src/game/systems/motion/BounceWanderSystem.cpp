/*
 * Runs the states of a wandering entity. It waits for a random time, passes through START_WANDER
 * and then wanders; a path to follow takes over from there or from the wait. Each update ends with
 * the sway, which depends on the state just chosen.
 */
#include "game/systems/motion/BounceWanderSystem.h"

#include "engine/util/Utils.h"
#include "game/components/motion/physics.h"

namespace game {

namespace {

void beginPause(BounceWander& wander) {
    wander.state = BounceWander::WAIT;
    wander.remainingWaitTime = Utils::randNumInRange(wander.minTimeToWait, wander.maxTimeToWait);
}

void sway(BounceWander& wander, Spatial& spatial) {
    constexpr double amplitude = 5; // In degrees.
    // The phase advances by s with each update and restarts at 0 while waiting, which holds the
    // entity upright. At a phase of half pi the rotation is 5, or -5 for an entity mirrored by a
    // negative scaleX.
    wander.t = wander.state == BounceWander::WAIT ? 0 : wander.t + wander.s;
    spatial.rotation = std::sin(wander.t) * (spatial.scaleX < 0 ? -amplitude : amplitude);
}

} // namespace

void BounceWanderSystem::nodeAdded(BounceWanderNode& node) {
    node.bounceWander->initX = node.spatial->x;
    beginPause(*node.bounceWander);
}

void BounceWanderSystem::updateNode(BounceWanderNode& node, double time) {
    BounceWander& wander = *node.bounceWander;
    Spatial& spatial = *node.spatial;
    // This comes before the switch, so START_TARGET is handled in the same update and a wait is
    // cut short.
    if (wander.followingPath && wander.state != BounceWander::TARGET) {
        MotionUtils::zeroMotion(*node.motion);
        wander.state = BounceWander::START_TARGET;
    }
    switch (wander.state) {
    case BounceWander::WAIT:
        // The state changes one update after the time runs out: 0.01 left and a step of 0.02 give
        // -0.01, and only the next update moves on.
        if (wander.remainingWaitTime > 0) wander.remainingWaitTime -= time;
        else wander.remainingWaitTime = 0, wander.state = BounceWander::START_WANDER;
        break;
    case BounceWander::START_WANDER:
        node.motion->acceleration.x = 0;
        wander.state = BounceWander::WANDER;
        break;
    case BounceWander::START_TARGET:
        if (wander.path.empty()) {
            MotionUtils::zeroMotion(*node.motion);
            // The pause is set up before the signal, so listeners find the state at WAIT with a
            // fresh waiting time.
            beginPause(wander);
            wander.reachedFinal.dispatchInTurns(*node.entity);
        } else {
            node.motion->acceleration.x = 0;
            wander.state = BounceWander::TARGET;
        }
        break;
    case BounceWander::WANDER:
    case BounceWander::TARGET: break;
    }
    sway(wander, spatial);
}

} // namespace game
