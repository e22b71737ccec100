/*
 * Each update clears the old labels, steps the timeline once and then handles the labels.
 */
#include "game/systems/timeline/TimelineControlSystem.h"

namespace game {

void TimelineControlSystem::updateNode(TimelineNode& node, double) {
    Timeline& timeline = *node.timeline;
    timeline.labels.clear();
    timeline.frameAdvance = true;
    timeline.update(*node.entity);
    timeline.handleLabels();
}

} // namespace game
