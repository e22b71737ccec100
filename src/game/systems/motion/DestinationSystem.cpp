#include "game/systems/motion/DestinationSystem.h"

#include "engine/util/entityLookup.h"
#include "game/components/character/Player.h"
#include "game/components/hit/colliders.h"
#include "game/fsm/FSMControl.h"
#include "platform/base/trace.h"

#include <cmath>

namespace game {

namespace {

using Use = Destination::Use;

bool hasGoal(const DestinationNode& node) {
    if (node.destination->useType() == Use::PATH)
        return node.navigation && (node.destination->begun || !node.navigation->path().empty());
    const Spatial* followed = node.targetEntity ? node.targetEntity->target.get() : nullptr;
    return followed && followed->entitiesAddedTo > 0; // Otherwise the target has left the scene.
}

// A lock that someone else set outlasts the order; a lock of the previous order is inherited.
void takeLock(Destination& order, MotionControl& control) {
    const bool lock = order.lockControl && (order.ownsLock || !control.lockInput || control.lockPasses);
    if (lock) control.lockPasses = false;
    if (lock || order.ownsLock) control.lockInput = lock;
    order.ownsLock = order.lockControl = lock;
}

void endDrop(const DestinationNode& node) {
    if (const Ref<PlatformCollider> feet = node.entity->get<PlatformCollider>()) feet->ignoreNextHit = false;
}

void startOrder(DestinationNode& node) {
    MotionTarget& target = *node.motionTarget;
    endDrop(node); // The order that this one replaced may have led down.
    takeLock(*node.destination, *node.motionControl);
    node.motionControl->forceTarget = true;
    node.motionControl->inputStateChange = false; // The press that issued the order must not interrupt it.
    target.targetReached = false;
    if (node.destination->useType() == Use::PATH) {
        target.checkReached = false; // The NavigationSystem turns it on again.
        node.navigation->activate = true;
        if (node.targetEntity) node.targetEntity->active = false;
    } else {
        target.checkReached = target.hasNextTarget = true;
        if (node.navigation) node.navigation->active = false;
    }
}

bool inValidState(const DestinationNode& node) {
    const std::vector<std::string>& valid = node.destination->validCharStates;
    const Ref<FSMControl> machine = node.entity->get<FSMControl>();
    return valid.empty() || !machine || std::ranges::find(valid, machine->stateType()) != valid.end();
}

bool arrived(const DestinationNode& node) {
    return node.motionTarget->targetReached &&
           (!node.motionTarget->hasNextTarget || node.destination->nextReachAsFinal) && inValidState(node);
}

void finish(DestinationNode& node) {
    Destination& order = *node.destination;
    MotionControl& control = *node.motionControl;
    control.forceTarget = control.moveToTarget = false;
    if (std::exchange(order.ownsLock, false)) control.lockInput = false;
    if (order.useType() == Use::PATH) {
        if (node.navigation) node.navigation->active = node.navigation->activate = false;
        if (node.targetEntity) {
            node.targetEntity->active = true;
            control.forceTarget = node.targetEntity->forceTarget;
        }
    }
    if (order.ignorePlatformTarget) endDrop(node);
    order.reset();
    order.notifyEnd();
}

} // namespace

void DestinationSystem::updateNode(DestinationNode& node, double time) {
    Destination& order = *node.destination;
    if (!order.active()) return;
    const bool possible = hasGoal(node);
    if (!possible) trace("Error :: DestinationSystem : {} has nowhere to go", getIdName(node.entity));
    else if (!std::exchange(order.begun, true)) startOrder(node);
    const bool ends = possible && (arrived(node) || resolveStall(node, time));
    const bool interrupted = order.interrupt || !possible; // Whoever gives up does so at once, before he jumps again.
    if (!interrupted && !ends) return;

    if (!interrupted) {
        order.turn(*node.spatial);
        for (Motion::Axis axis : order.motionToZero) node.motion->zeroMotion(axis);
    }
    finish(node);
    (interrupted ? order.onFinalReached : order.onInterrupted).removeAll();
    (interrupted ? order.onInterrupted : order.onFinalReached).dispatchInTurns(*node.entity);
    if (order.removeOnReset && !order.active()) node.entity->remove<Destination>();
}

// A locked player must not wait for ever: an entity that makes no progress for ten seconds is teleported to its goal.
// A player who is free gives up much earlier, after a jump or two at something on the floor above.
bool DestinationSystem::resolveStall(DestinationNode& node, double time) const {
    constexpr double timeout = 10, patience = 1.5, minProgress = 1, jump = 250;
    Destination& order = *node.destination;
    const bool locked =
        order.lockControl || node.motionControl->lockInput || (!inputs_->empty() && inputs_->head()->input->lockInput);
    if (order.useType() != Use::PATH || !(locked || node.entity->has<Player>())) return false;

    const Point goal = node.motionTarget->target();
    const double distance = (goal - Point{node.motion->x, node.motion->y}).length();
    if (goal != order.goal || distance <= order.nearest - minProgress) {
        order.goal = goal;
        order.nearest = std::isfinite(distance) ? distance : std::numeric_limits<double>::infinity();
        order.idle = 0;
    }
    order.idle += time;
    // In mid-air he would steer on towards a resting mouse.
    const Ref<PlatformCollider> feet = node.entity->get<PlatformCollider>();
    const bool standsBelow = std::abs(goal.x - node.motion->x) < jump && goal.y < node.motion->y && feet && feet->isHit;
    if (!locked && standsBelow && order.idle >= patience) order.interrupt = true;
    if (!locked || order.idle < timeout) return false;

    const Navigation& navigation = *node.navigation;
    const bool continues = navigation.loop && navigation.active;
    node.spatial->setPosition(continues || navigation.path().empty() ? goal : navigation.path().back());
    order.idle = 0;
    if (continues) node.motionTarget->targetReached = true;
    return !continues;
}

void DestinationSystem::nodeRemoved(DestinationNode& node) {
    Destination& order = *node.destination;
    if (order.active()) finish(node);
    order.onFinalReached.removeAll();
    order.onInterrupted.removeAll();
}

} // namespace game
