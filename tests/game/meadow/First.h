#pragma once
#include "game/gameNamespace.h"
#include "game/scene/Scene.h"

namespace game {
class Input;
}

namespace game::test {

// A test meadow. Tap the grass and the ball rolls there, followed by the camera; tap the ball and it hops. The button
// pauses the scene.
class First : public Scene {
public:
    void load() override;
    void loaded() override;

private:
    void addView();
    void roll(Input&);
    Story hop();
    Story rest();

    Thing ball_;
};

} // namespace game::test
