#pragma once
#include "game/scene/Scene.h"

namespace game {
class Input;
class SceneDataManager;
} // namespace game

namespace game::examples {

// Demonstrates collisions set up by hand, with the hits drawn over the art. A press throws a ball into the scene.
class StandaloneCollision : public Scene {
public:
    void load() override;
    void loaded() override;

private:
    void handleInputDown(Input& input);
    void ballLoaded(const Content& art, Point position);

    Ref<SceneDataManager> files_;
    Ref<Container> hitContainer_;
};

} // namespace game::examples
