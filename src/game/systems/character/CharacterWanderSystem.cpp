/*
 * Cycles each wanderer through waiting, starting and moving, with one transition at most per
 * update apart from pausing. A stroll picks a target around the home position, sets a constant
 * acceleration towards it and ends when the target has been passed. Pausing halts the character
 * from any state, and resuming goes back to waiting.
 */
#include "game/systems/character/CharacterWanderSystem.h"

#include "engine/util/Utils.h"
#include "game/data/animation/Anim.h"
#include "game/util/CharUtils.h"
#include "game/util/facing.h"

namespace game {

namespace {

void beginWaiting(CharacterWander& wander) {
    wander.state = CharacterWander::WAIT;
    wander.remainingWaitTime = Utils::randNumInRange(wander.minTimeToWait, wander.maxTimeToWait);
}

void haltWanderer(CharacterWanderNode& node) {
    node.motion->zeroMotion(Motion::X);
    node.motion->zeroMotion(Motion::Y);
    CharUtils::setAnim(node.entity, Anim::Stand);
}

void beginStroll(CharacterWanderNode& node) {
    CharacterWander& wander = *node.characterWander;
    Spatial& spatial = *node.spatial;
    const auto pull = [&](double& target, double home, double range, double now) {
        // A range of zero or less switches the axis off: no acceleration, and its target is left
        // alone.
        if (range <= 0) return 0.0;
        target = home + Utils::randNumInRange(-range, range);
        return target == now ? 0 : std::copysign(wander.acceleration, target - now);
    };
    const Point acceleration{pull(wander.target.x, wander.home.x, wander.rangeX, spatial.x),
                             pull(wander.target.y, wander.home.y, wander.rangeY, spatial.y)};
    // Both ranges may be off, or the random target may equal the position. Waiting again avoids a
    // walk that could never pass its target.
    if (acceleration == Point{}) return beginWaiting(wander); // It has nowhere to go.

    faceAlong(spatial, acceleration.x);
    node.motion->acceleration = acceleration;
    wander.state = CharacterWander::MOVE;
    CharUtils::setAnim(node.entity, Anim::Walk);
}

bool hasPassedTarget(const CharacterWanderNode& node) {
    const CharacterWander& wander = *node.characterWander;
    const Point beyond = node.spatial->position() - wander.target, velocity = node.motion->velocity;
    // Position beyond the target and velocity must have the same sign: at 132 with target 130,
    // moving right passes, while at 128 it doesn't. One axis is enough to end the stroll on both.
    return (wander.rangeX > 0 && beyond.x * velocity.x > 0) || (wander.rangeY > 0 && beyond.y * velocity.y > 0);
}

} // namespace

void CharacterWanderSystem::nodeAdded(CharacterWanderNode& node) {
    // Home is where the character stands on joining the system, so it must be placed before that.
    node.characterWander->home = node.spatial->position();
    beginWaiting(*node.characterWander);
}

void CharacterWanderSystem::updateNode(CharacterWanderNode& node, double time) {
    CharacterWander& wander = *node.characterWander;
    if (wander.pause != (wander.state == CharacterWander::PAUSED)) {
        if (wander.pause) haltWanderer(node);
        // An interrupted wait resumes with its remaining time. An interrupted stroll has none
        // left, so a new one with a new target follows.
        wander.state = wander.pause ? CharacterWander::PAUSED : CharacterWander::WAIT;
    }
    switch (wander.state) {
    case CharacterWander::WAIT:
        if (wander.remainingWaitTime > 0) wander.remainingWaitTime -= time;
        else {
            wander.remainingWaitTime = 0;
            wander.state = CharacterWander::START_MOVE;
        }
        return;
    case CharacterWander::START_MOVE: return beginStroll(node);
    case CharacterWander::MOVE:
        if (!hasPassedTarget(node)) return;
        haltWanderer(node);
        return beginWaiting(wander);
    case CharacterWander::PAUSED: return;
    }
}

} // namespace game
