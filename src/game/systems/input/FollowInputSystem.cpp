#include "game/systems/input/FollowInputSystem.h"

#include "engine/util/Utils.h"

namespace game {

// While the mouse is outside the window, whatever follows it stays where it is.
void FollowInputSystem::updateNode(FollowInputNode& node, double time) {
    if (node.input->offscreen) return;
    const double ease = Utils::getVariableTimeEase(node.followInput->rate, time);
    Spatial& spatial = *node.spatial;
    const Point target = node.input->target;
    spatial.x += (target.x - spatial.x) * ease;
    spatial.y += (target.y - spatial.y) * ease;
}

} // namespace game
