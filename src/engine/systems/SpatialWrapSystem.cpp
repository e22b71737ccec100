/*
 * Keeps a moving Spatial in range by adding a shift that builds up in SpatialWrap and carries over
 * between updates. Nodes whose Spatial is not invalid are skipped.
 */
#include "engine/systems/SpatialWrapSystem.h"

#include <algorithm>

namespace engine {

void SpatialWrapSystem::updateNode(SpatialWrapNode& node, double) {
    Spatial& spatial = *node.spatial;
    if (!spatial.invalid()) return;
    SpatialWrap& wrap = *node.spatialWrap;
    const Point middle = shellApi->viewport() * 0.5;

    // At most one wrap step is taken per axis and update, so a large jump needs several updates to
    // settle.
    const double x = spatial.x + node.spatialOffset->x + wrap.x + middle.x;
    if (x < -spatial.width) wrap.x += wrap.wrapX;
    else if (x > spatial.width) wrap.x = std::max(0.0, wrap.x - wrap.wrapX);
    if (wrap.x != 0) spatial.x += wrap.x;

    const double y = spatial.y + node.spatialOffset->y + wrap.y + middle.y;
    if (y > spatial.height) wrap.y -= wrap.wrapY;
    else if (y < -spatial.height) wrap.y += wrap.wrapY;
    if (wrap.y != 0) spatial.y += wrap.y;
}

} // namespace engine
