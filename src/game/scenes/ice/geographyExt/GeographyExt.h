#pragma once
#include "game/scenes/ice/IceScene.h"

namespace game::ice {

// The North Pole, where a guide has lost his way. Whoever helps him gets his backpack.
class GeographyExt : public IceScene {
public:
    void loaded() override;

private:
    Story seeGuideOff();
};

} // namespace game::ice
