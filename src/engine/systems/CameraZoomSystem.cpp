/*
 * Moves the scene's scale a fraction of the way to `scaleTarget` in each update, then fits the
 * camera limits and the layers to it. With `scaleByMotion`, the target is first chosen from the
 * motion: acceleration zooms out, and slow coasting zooms in.
 */
#include "engine/systems/CameraZoomSystem.h"

#include <cmath>

namespace engine {

void CameraZoomSystem::update(double time) {
    CameraNode* node = cameras_->head();
    if (!node) return;
    Camera& camera = *node->camera;
    if (camera.scaleByMotion) chooseTarget(camera, time);

    constexpr double smallest = 0.002;
    double scale = node->spatial->scale();
    if (const double left = camera.scaleTarget - scale; left != 0) {
        const double step = left * camera.scaleRate;
        const bool far = std::abs(left) > smallest;
        scale = far ? scale + step : camera.scaleTarget;
        node->spatial->setScale(scale);
        // From 1 toward 0.5 at a rate of 0.1, the scale becomes 0.95 while the limits are already
        // those of 0.75.
        camera.updateLimits(far ? scale + 4 * step : scale); // The limits run ahead of the zoom.
    }
    // The stored scale starts as NaN, which differs from any number, so the first update adjusts
    // the layers.
    if (std::exchange(adjustedTo_, scale) != scale) adjustLayers(camera, scale);
}

void CameraZoomSystem::chooseTarget(Camera& camera, double time) {
    constexpr double zoomDelay = 0.08;
    const Ref<Motion>& motion = camera.scaleMotionTarget();
    if (!motion) return;
    if (motion->acceleration.length() > 0) {
        // The timer must cross from one side to the other, so brief changes of motion do not flip
        // the zoom. Coasting above `zoomInVelocity` leaves it unchanged.
        if (hysteresis_ < zoomDelay) hysteresis_ += time;
        else camera.scaleTarget = camera.minCameraScale;
    } else if (motion->velocity.length() <= camera.zoomInVelocity) {
        if (hysteresis_ > -zoomDelay) hysteresis_ -= time;
        else camera.scaleTarget = camera.maxCameraScale;
    }
}

void CameraZoomSystem::adjustLayers(const Camera& camera, double scale) {
    for (auto& layer : layers_)
        layer.cameraLayer->adjustForZoom(*layer.spatial, *layer.spatialOffset, scale,
                                         {camera.viewport.width, camera.viewport.height});
}

} // namespace engine
