#pragma once
#include "game/scenes/ice/IceScene.h"

namespace game::ice {

// The warm hut at the harbour, where two of the explorers' lost clothes dry.
class ZeroInt : public IceScene {
public:
    void loaded() override;
};

} // namespace game::ice
