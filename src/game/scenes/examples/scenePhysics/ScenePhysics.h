#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace game {
class Input;
}

namespace game::examples {

// Shows loose objects that fall, roll, bounce and can be pushed.
// Each of the first ten releases of the pointer drops one.
class ScenePhysics : public ExampleScene {
public:
    void loaded() override;

private:
    static constexpr int MAX_OBJECTS = 10;
    void createSceneObject(Input& input);
    void objectLoaded();

    int totalObjects_ = 0;
};

void describe(ClassOf<ScenePhysics>& c);

} // namespace game::examples
