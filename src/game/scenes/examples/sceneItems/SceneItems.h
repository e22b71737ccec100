#pragma once
#include "game/scene/template/PlatformerGameScene.h"

namespace game::examples {

// Shows items whose pick-up the scene handles itself: a box stays found, and balls are counted anew at each visit.
// Collect them all, and load the scene again.
class SceneItems : public PlatformerGameScene {
public:
    void loaded() override;

private:
    void removePickedUpBoxes();
    void addBalls(const Container& container);
    void handleGotItem(Entity& item);

    int remainingBalls_ = 5;
};

} // namespace game::examples
