#pragma once
#include "game/scenes/ice/IceScene.h"

namespace game::ice {

// The cliff. Jenny has fallen onto a ledge below the bridge, and needs a rope.
class ToTheRescueExt : public IceScene {
public:
    void loaded() override;

private:
    Story hearJenny();
    Story throwRope();
};

} // namespace game::ice
