/*
 * Collects elapsed time per timeline and turns it into whole frame steps, so one update may take
 * none or several.
 */
#include "game/systems/timeline/TimelineVariableSystem.h"

#include <cmath>

namespace game {

void TimelineVariableSystem::updateNode(TimelineVariableNode& node, double time) {
    Timeline& timeline = *node.timeline;
    TimelineMasterVariable& master = *node.masterVariable;
    timeline.frameAdvance = false;
    if (master.frameRate <= 0) return;

    const double frameTime = master.timePerFrame();
    master.timeAccumulator += time;
    if (master.timeAccumulator < frameTime) return;
    // With a frame time of 0.1, 0.25 gives 2 steps; precise mode keeps 0.05, otherwise the rest is
    // dropped.
    const double steps = std::floor(master.timeAccumulator / frameTime);
    master.timeAccumulator = master.precise ? master.timeAccumulator - steps * frameTime : 0;

    timeline.labels.clear();
    timeline.frameAdvance = true;
    for (double left = steps; left > 0; --left) timeline.update(*node.entity);
    timeline.handleLabels();
}

} // namespace game
