#pragma once
#include "game/scenes/space/SpaceScene.h"

namespace game::space {

// The street below the washing lines. The red trickster laughs at the player, and runs into the clothes shop.
class ClothesExt : public SpaceScene {
public:
    void loaded() override;
};

} // namespace game::space
