#pragma once
#include "engine/components/Camera.h"
#include "engine/components/Spatial.h"
#include "engine/group/Group.h"
#include "game/data/scene/CameraLayerData.h"
#include "game/gameNamespace.h"
#include "platform/display/Container.h"

namespace engine {
class DisplayGroup;
}

namespace game {

// Owns a scene's camera and its parallax layers. It signals `ready` each time the camera has settled after a jump.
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

    void setupScene(DisplayGroup*, double initialScale = 1, bool center = true);
    bool allowLayerGrid = true; // Allows rasterised layers to be tiled on touch devices.

    // The two halves of `setupScene`, for scenes without data. `create` raises the scale until the limits fill the
    // viewport, and returns it.
    double create(const Rectangle& limits, double scale = 1, bool center = true);
    void setupLayers(std::vector<CameraLayerData>, const Rectangle& limits,
                     double cameraScale = 1); // The last layer is in front.

    const Ref<Camera>& camera() const { return camera_; }
    Ref<Spatial> target() const;
    void setTarget(Spatial*, bool jump = false);
    // Zooms out while the motion is fast, and back in once it is slow.
    void setZoomByMotionTarget(Motion*, double maxCameraScale = 1, double minCameraScale = 1);

    void destroy() override;

private:
    struct Layer {
        CameraLayerData data;
        Ref<Container> art;
    };
    std::vector<CameraLayerData> getOrderedLayers(const CameraLayers&) const;
    void evictUnusedArt(const CameraLayers& all, const std::vector<CameraLayerData>& shown) const;
    std::vector<Layer> compositeLayers(const std::vector<CameraLayerData>&, const Rectangle& limits) const;
    void createLayer(const Layer&, const Rectangle& limits, double cameraScale);
    std::vector<Ref<Container>> bitmapChildren(const Layer&) const;
    void settled();

    Ref<DisplayGroup> scene() const;
    Ref<Camera> camera_;
};

} // namespace game

namespace game::SceneUtil {

// Sets the camera's target. Without a CameraGroup, nothing happens.
void setCameraTarget(const Group* scene, const Ref<Entity>&, bool jump = false, double rate = 0.2);
void setCameraPoint(const Group* scene, double x, double y, bool jump = false, double rate = 0.2);

} // namespace game::SceneUtil
