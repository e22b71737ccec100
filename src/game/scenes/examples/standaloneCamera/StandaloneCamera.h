#pragma once
#include "game/gameNamespace.h"
#include "game/scene/Scene.h"

namespace game {
class SceneDataManager;
}

namespace game::examples {

// Demonstrates a camera set up by hand. It follows a bee that flies to the held pointer, and zooms out as the bee
// speeds up.
class StandaloneCamera : public Scene {
public:
    void load() override;
    void loaded() override;

private:
    Ref<Entity> setupMotionTarget();
    Ref<SceneDataManager> files_;
};

} // namespace game::examples
