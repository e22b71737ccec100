#include "game/systems/motion/ThresholdSystem.h"

namespace game {

void ThresholdSystem::updateNode(ThresholdNode& node, double) {
    Threshold& line = *node.threshold;
    const double own = (*node.spatial).*line.property;
    line.test(own, line.target ? (*line.target).*line.property : line.threshold);
}

void MotionThresholdSystem::updateNode(MotionThresholdNode& node, double) {
    MotionThreshold& line = *node.motionThreshold;
    const auto valueOf = [&](const Motion& motion) { return motion.*line.property.*line.axis; };
    line.test(valueOf(*node.motion), line.target ? valueOf(*line.target) : line.threshold);
}

} // namespace game
