#pragma once
#include "engine/systems/CameraSystem.h"

namespace engine {

// Eases the zoom toward the camera's `scaleTarget` and adjusts the layers to it.
class CameraZoomSystem : public System {
public:
    CameraZoomSystem() : System(SystemPriorities::cameraZoomUpdate) {}
    void update(double time) override;

private:
    void chooseTarget(Camera&, double time);
    void adjustLayers(const Camera&, double scale);

    Nodes<CameraNode> cameras_{this};
    Nodes<CameraLayerNode> layers_{this};
    double hysteresis_ = 0; // A hysteresis timer in seconds: positive toward zooming out, negative toward zooming in.
    double adjustedTo_ = notGiven; // The scale that the layers were last adjusted to.
};

} // namespace engine
