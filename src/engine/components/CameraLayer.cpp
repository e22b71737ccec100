/*
 * Compensates a layer's scale and offset for the zoom, fully at rate 0 and not at all at rate 1.
 */
#include "engine/components/CameraLayer.h"

namespace engine {

void CameraLayer::adjustForZoom(Spatial& spatial, SpatialOffset& offset, double cameraScale, Point viewport) const {
    if (size.x <= 0 || size.y <= 0) return;
    // Picks the axis that needs the larger scale, so that the other one is covered as well.
    const bool taller = viewport.y / size.y > viewport.x / size.x;
    const double view = (taller ? viewport.y : viewport.x) / cameraScale, own = taller ? size.y : size.x;
    // At rate 0 and camera scale 0.5, a layer as large as the viewport gets scale 2 and moves back
    // by half a viewport.
    spatial.setScale(rate + (1 - rate) * view / own);
    const double back = 0.5 * (1 - cameraScale) * (1 - rate) / cameraScale;
    offset.x = offset.baseX - viewport.x * back;
    offset.y = offset.baseY - viewport.y * back;
}

} // namespace engine
