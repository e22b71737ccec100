/*
 * Derives an entity's volume from its distance to the view centre, and its pan from the horizontal
 * part alone.
 */
#include "engine/systems/PositionalAudioSystem.h"

#include <algorithm>
#include <cmath>

namespace engine {

void PositionalAudioSystem::updateNode(PositionalAudioNode& node, double) {
    const Point centre = viewCentre();
    const double right = node.spatial->x - centre.x, down = node.spatial->y - centre.y;
    // Half the viewport width is full pan: 240 to the right in a width of 960 gives 0.5.
    const double aside = right / (shellApi->viewportWidth / 2);
    const double pan = std::isnan(aside) ? 0 : std::clamp(aside, -1.0, 1.0); // The position may still be NaN.
    node.audio->setPosition(node.range->volumeAt(std::hypot(right, down)), pan);
}

Point PositionalAudioSystem::viewCentre() const { return shellApi->globalToScene(shellApi->viewport() * 0.5); }

} // namespace engine
