#pragma once
#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The pupils' room for their breaks. Nobody hides here.
class CommonRoom : public FamilyScene {
public:
    CommonRoom();
};

} // namespace game::family
