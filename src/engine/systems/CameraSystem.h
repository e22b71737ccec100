#pragma once
#include "engine/components/Camera.h"
#include "engine/components/CameraLayer.h"
#include "engine/components/TargetSpatial.h"
#include "vessa/Engine.h"

namespace engine {

struct CameraNode : Node {
    Slot<Camera> camera;
    Slot<Spatial> spatial; // of the scene's container: its scale is the zoom
    Slot<TargetSpatial> target;
};

struct CameraLayerNode : Node {
    Slot<Spatial> spatial;
    Slot<CameraLayer> cameraLayer;
    Slot<SpatialOffset> spatialOffset;
};

// Follows its target with the scene's layers. A scene has one camera.
//
//     shellApi->camera->setTarget(boat->get<Spatial>());
class CameraSystem : public System {
public:
    CameraSystem() : System(SystemPriorities::cameraUpdate) {}

    Ref<Spatial> target() const;
    void setTarget(Spatial*);
    bool jumpToTarget = true; // the next update goes there at once

    Ref<Camera> camera;                                                     // as last used
    Point offset() const { return camera ? camera->layerOffset : Point{}; } // the negated centre of the view
    double scale() const;                                                   // 1 without a camera
    void setScale(double);

    void startUpdateCheck() { checking_ = true; }
    Signal<> updateCheckComplete; // once after that, when the camera has been updated

    void update(double time) override;
    void updateNodes(); // places the layers where the camera is
    void removeFromEngine(Engine&) override { camera = nullptr; }

private:
    CameraNode* node() const { return cameras_ ? cameras_->head() : nullptr; }
    Nodes<CameraNode> cameras_{this};
    Nodes<CameraLayerNode> layers_{this};
    Ref<Spatial> pending_; // a target from before there was a camera
    bool checking_ = false;
};

} // namespace engine
