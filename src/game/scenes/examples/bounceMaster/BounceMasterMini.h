#pragma once
#include "game/scene/Scene.h"

namespace game::examples {

// Shows the same game in a plain scene, which adds every system by hand. A paddle follows the pointer.
// Press "Start Game", and keep the balls in the air.
class BounceMasterMini : public Scene {
public:
    void load() override;
    void loaded() override;
};

} // namespace game::examples
