#pragma once
#include "game/scene/template/PlatformerGameScene.h"

namespace game::family {

// The pupils' room for their breaks. It has no part in the story.
class CommonRoom : public PlatformerGameScene {
public:
    CommonRoom();
};

} // namespace game::family
