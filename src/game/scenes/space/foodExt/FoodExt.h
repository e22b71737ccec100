#pragma once
#include "game/scenes/space/SpaceScene.h"

namespace game::space {

// The street with the teapot kitchen, which shoots its sandwiches into the sky. The dark green trickster hides in
// there.
class FoodExt : public SpaceScene {
public:
    void loaded() override;
};

} // namespace game::space
