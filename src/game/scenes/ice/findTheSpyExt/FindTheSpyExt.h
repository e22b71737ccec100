#pragma once
#include "game/scenes/ice/shared/SpyScene.h"

namespace game::ice {

// The village. Al calls for the first time: one of five people is a spy, and three of them are here.
class FindTheSpyExt : public SpyScene {
public:
    void loaded() override;
};

} // namespace game::ice
