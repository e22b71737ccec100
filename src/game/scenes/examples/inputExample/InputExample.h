#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace platform {
class Drawing;
}

namespace game::examples {

// Shows what can follow the pointer: a light, a cursor, a bar, an eye, a dragged cube and the player's eyes.
// Press the buttons and drag the cube. The bar and the eye are far to the right.
class InputExample : public ExampleScene {
public:
    void loaded() override;

private:
    void showPress(bool down) { setLight("lightGreen1", down); }
    Story lockForAWhile();
    void toggleCursor();
    void addAimingShapes();
    void addCube();
    void followPointer(Entity& entity);
    void release(Entity& entity);
    void toggleEyes();
    Ref<Entity> addShape(const Drawing& drawing, Point position);

    Ref<Entity> cursor_;
    bool eyesFollowCube_ = false;
};

} // namespace game::examples
