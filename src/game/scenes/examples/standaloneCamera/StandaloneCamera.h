#pragma once
#include "game/gameNamespace.h"
#include "game/scene/Scene.h"

namespace game {
class SceneDataManager;
}

namespace game::examples {

// A camera and what it follows, put together by hand: a bee that flies to the held pointer. The view draws back while
// it speeds up.
class StandaloneCamera : public Scene {
public:
    void load() override;
    void loaded() override;

private:
    Ref<Entity> setupMotionTarget();
    Ref<SceneDataManager> files_;
};

} // namespace game::examples
