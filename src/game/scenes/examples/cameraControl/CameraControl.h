#pragma once
#include "engine/components/Spatial.h"
#include "game/scenes/examples/ExampleScene.h"

namespace game::examples {

// Shows the camera zooming and panning in zones, zooming with the player's speed, and shaking.
// Press the two buttons, and walk through the zones to the right.
class CameraControl : public ExampleScene {
public:
    void loaded() override;
    bool cameraShake(); // Starts or stops the shaking, and returns whether it has started.

private:
    void zoneEntered(const std::string& zone);
    void zoneLeft(const std::string& zone);
    void toggleMotionZoom();
    void toggleShake() { setLight("cameraShakeToggleLight", cameraShake()); }
    void turnWindmill();

    double defaultZoom_ = 1, defaultPanRate_ = 0;
    Ref<Spatial> panTarget_ = make<Spatial>(1600, 1500);
};

void describe(ClassOf<CameraControl>& c);

} // namespace game::examples
