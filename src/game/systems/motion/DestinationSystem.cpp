#include "game/systems/motion/DestinationSystem.h"

#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"

#include <cmath>

namespace game {

namespace {

using Use = Destination::Use;

bool hasWhereTo(const DestinationNode& node) {
    if (node.destination->useType() == Use::PATH)
        return node.navigation && (node.destination->begun || !node.navigation->path().empty());
    const Spatial* followed = node.targetEntity ? node.targetEntity->target.get() : nullptr;
    return followed && followed->entitiesAddedTo > 0; // else it has left the scene
}

// A lock set by somebody else stays when the order ends; that of the order before is taken over.
void takeLock(Destination& order, MotionControl& control) {
    const bool lock = order.lockControl && (order.ownsLock || !control.lockInput);
    if (lock || order.ownsLock) control.lockInput = lock;
    order.ownsLock = order.lockControl = lock;
}

void setOff(DestinationNode& node) {
    MotionTarget& target = *node.motionTarget;
    takeLock(*node.destination, *node.motionControl);
    node.motionControl->forceTarget = true;
    node.motionControl->inputStateChange = false; // the press that gave the order doesn't end it
    target.targetReached = false;
    if (node.destination->useType() == Use::PATH) {
        target.checkReached = false; // until the path begins
        node.navigation->activate = true;
        if (node.targetEntity) node.targetEntity->active = false;
    } else {
        target.checkReached = target.hasNextTarget = true;
        if (node.navigation) node.navigation->active = false;
    }
}

bool arrived(const DestinationNode& node) {
    return node.motionTarget->targetReached &&
           (!node.motionTarget->hasNextTarget || node.destination->nextReachAsFinal);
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
    order.reset();
    order.tellEnd();
}

} // namespace

void DestinationSystem::updateNode(DestinationNode& node, double time) {
    Destination& order = *node.destination;
    if (!order.active()) return;
    const bool possible = hasWhereTo(node);
    if (!possible) trace("Error :: DestinationSystem : {} has nowhere to go", EntityUtils::getIdName(node.entity));
    else if (!std::exchange(order.begun, true)) setOff(node);
    const bool interrupted = order.interrupt || !possible;
    if (!interrupted && !arrived(node) && !waitsInVain(node, time)) return;

    if (!interrupted) {
        order.turn(*node.spatial);
        for (Motion::Axis axis : order.motionToZero) node.motion->zeroMotion(axis);
    }
    finish(node);
    (interrupted ? order.onFinalReached : order.onInterrupted).removeAll();
    (interrupted ? order.onInterrupted : order.onFinalReached).dispatchInTurns(*node.entity);
    if (order.removeOnReset && !order.active()) node.entity->remove<Destination>();
}

// Nobody is kept waiting for a walker that can't get there: one that has come no nearer for ten seconds is put there.
bool DestinationSystem::waitsInVain(DestinationNode& node, double time) const {
    constexpr double patience = 10, nearer = 1;
    Destination& order = *node.destination;
    const bool locked = node.motionControl->lockInput || (!inputs_->empty() && inputs_->head()->input->lockInput);
    if (!locked || order.useType() != Use::PATH) return false;

    const Point goal = node.motionTarget->target();
    const double distance = (goal - Point{node.motion->x, node.motion->y}).length();
    if (goal != order.goal || distance <= order.nearest - nearer) {
        order.goal = goal;
        order.nearest = std::isfinite(distance) ? distance : std::numeric_limits<double>::infinity();
        order.idle = 0;
    }
    order.idle += time;
    if (order.idle < patience) return false;

    const Navigation& way = *node.navigation;
    const bool goesOn = way.loop && way.active;
    node.spatial->setPosition(goesOn || way.path().empty() ? goal : way.path().back());
    order.idle = 0;
    if (goesOn) node.motionTarget->targetReached = true;
    return !goesOn;
}

void DestinationSystem::nodeRemoved(DestinationNode& node) {
    Destination& order = *node.destination;
    if (order.active()) finish(node);
    order.onFinalReached.removeAll();
    order.onInterrupted.removeAll();
}

} // namespace game
