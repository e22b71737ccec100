#pragma once
#include "engine/systems/CameraSystem.h"

namespace engine {

// Zooms to the camera's `scaleTarget`, and lets the layers follow.
class CameraZoomSystem : public System {
public:
    CameraZoomSystem() : System(SystemPriorities::cameraZoomUpdate) {}
    void update(double time) override;

private:
    void chooseTarget(Camera&, double time);
    void adjustLayers(const Camera&, double scale);

    Nodes<CameraNode> cameras_{this};
    Nodes<CameraLayerNode> layers_{this};
    double hesitation_ = 0;        // seconds, above 0 towards zooming out and below towards zooming in
    double adjustedTo_ = notGiven; // the scale that the layers have
};

} // namespace engine
