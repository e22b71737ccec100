#pragma once
#include "game/scene/template/PlatformerGameScene.h"

namespace game::examples {

// Shows a small game that is packaged as a group. The player and a friend who follows are the catchers.
// Press "Start Game", and keep the balls in the air.
class BounceMaster : public PlatformerGameScene {
public:
    void loaded() override;
};

} // namespace game::examples
