#pragma once
#include "engine/components/Camera.h"
#include "engine/components/CameraLayer.h"
#include "engine/components/TargetSpatial.h"
#include "vessa/Engine.h"

namespace engine {

struct CameraNode : Node {
    Slot<Camera> camera;
    Slot<Spatial> spatial; // The scene container's Spatial, whose scale is the zoom.
    Slot<TargetSpatial> target;
};

struct CameraLayerNode : Node {
    Slot<Spatial> spatial;
    Slot<CameraLayer> cameraLayer;
    Slot<SpatialOffset> spatialOffset;
};

// Scrolls the scene's parallax layers to follow a target. A scene has one camera.
//
//     shellApi->camera->setTarget(boat->get<Spatial>());
class CameraSystem : public System {
public:
    CameraSystem() : System(SystemPriorities::cameraUpdate) {}

    Ref<Spatial> target() const;
    void setTarget(Spatial*);
    bool jumpToTarget = true; // The next update snaps to the target.

    Ref<Camera> camera;                                                     // The camera of the last update.
    Point offset() const { return camera ? camera->layerOffset : Point{}; } // The negated centre of the view.
    double scale() const;                                                   // Returns 1 without a camera.
    void setScale(double scale);

    void startUpdateCheck() { checking_ = true; }
    Signal<> updateCheckComplete; // Dispatched once after startUpdateCheck(), when the camera has updated.

    void update(double time) override;
    void updateNodes(); // Positions the layers for the camera's current offset.
    void removeFromEngine(Engine&) override { camera = nullptr; }

private:
    CameraNode* node() const { return cameras_ ? cameras_->head() : nullptr; }
    Nodes<CameraNode> cameras_{this};
    Nodes<CameraLayerNode> layers_{this};
    Ref<Spatial> pending_; // A target that was set before the camera existed.
    bool checking_ = false;
};

} // namespace engine
