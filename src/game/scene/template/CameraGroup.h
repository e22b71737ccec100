#pragma once
#include "engine/components/Camera.h"
#include "engine/components/Spatial.h"
#include "engine/group/Group.h"
#include "game/data/scene/CameraLayerData.h"
#include "game/gameNamespace.h"
#include "platform/display/Container.h"

namespace game {
class Scene;
}
namespace game {

// The view onto a scene: its camera, and the layers that move with it. It is ready each time the camera stands where it
// was told to jump.
//
//     auto view = make<CameraGroup>();
//     view->setupScene(this);                        // as its data say
//     view->setTarget(ball->get<Spatial>(), true);
//     view->camera()->scaleTarget = 1.5;
class CameraGroup : public Group {
public:
    static constexpr char GROUP_ID[] = "cameraGroup", CAMERA_ID[] = "camera", LAYER_BACKGROUND[] = "background",
                          LAYER_BACKDROP[] = "backdrop", LAYER_INTERACTIVE[] = "interactive";
    CameraGroup() { id = GROUP_ID; }

    void setupScene(Scene*, double initialScale = 1, bool center = true);
    bool allowLayerGrid = true; // on touch devices, of layers that are drawn once

    // Its two halves, for scenes without data. The scale grows until the limits fill the view; `create` gives it.
    double create(const Rectangle& limits, double scale = 1, bool center = true);
    void setupLayers(std::vector<CameraLayerData>, const Rectangle& limits,
                     double cameraScale = 1); // the last in front

    const Ref<Camera>& camera() const { return camera_; } // how it follows and zooms
    Ref<Spatial> target() const;
    void setTarget(Spatial*, bool jump = false);
    // It zooms out while somebody speeds up, and in again once he is slow.
    void setZoomByMotionTarget(Motion*, double maxCameraScale = 1, double minCameraScale = 1);

    void destroy() override;

private:
    struct Layer {
        CameraLayerData data;
        Ref<Container> art;
    };
    std::vector<CameraLayerData> getOrderedLayers(const CameraLayers&) const;
    void dropOthers(const CameraLayers& all, const std::vector<CameraLayerData>& shown) const;
    std::vector<Layer> compositeLayers(const std::vector<CameraLayerData>&) const;
    void createLayer(const Layer&, const Rectangle& limits, double cameraScale);
    std::vector<Ref<Container>> bitmapChildren(const Layer&) const;
    void settled() { groupReady(); }

    Ref<Scene> scene() const;
    Ref<Camera> camera_;
};

} // namespace game
