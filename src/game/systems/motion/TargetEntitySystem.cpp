/*
 * Refreshes the motion target from a followed target on each update, so that it moves along. The
 * offset applies only when no camera conversion is made.
 */
#include "game/systems/motion/TargetEntitySystem.h"

namespace game {

void TargetEntitySystem::updateNode(TargetEntityNode& node, double) {
    const TargetEntity& follow = *node.targetEntity;
    if (!follow.active || !follow.target) return;
    node.motionTarget->minTargetDelta = follow.minTargetDelta;
    const Point position = follow.target->position();
    if (follow.applyCameraOffset) node.motionTarget->setTarget(shellApi->globalToScene(position));
    else node.motionTarget->setTarget(position + follow.offset.value_or(Point{}));
}

} // namespace game
