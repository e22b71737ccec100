/*
 * Compares a live property with a limit: the same property of a target if there is one, else a
 * fixed number. Both are read afresh on each update.
 */
#include "game/systems/motion/ThresholdSystem.h"

namespace game {

void ThresholdSystem::updateNode(ThresholdNode& node, double) {
    Threshold& threshold = *node.threshold;
    const double value = (*node.spatial).*threshold.property;
    threshold.test(value, threshold.target ? (*threshold.target).*threshold.property : threshold.threshold);
}

void MotionThresholdSystem::updateNode(MotionThresholdNode& node, double) {
    MotionThreshold& threshold = *node.motionThreshold;
    // Two member pointers are chained: the first picks a point in Motion, the second its axis.
    const auto valueOf = [&](const Motion& motion) { return motion.*threshold.property.*threshold.axis; };
    threshold.test(valueOf(*node.motion), threshold.target ? valueOf(*threshold.target) : threshold.threshold);
}

} // namespace game
