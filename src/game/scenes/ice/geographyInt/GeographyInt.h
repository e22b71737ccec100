#pragma once
#include "game/scenes/ice/IceScene.h"

namespace game::ice {

// The house of maps, where the names have fallen off the map of the island.
class GeographyInt : public IceScene {
public:
    void loaded() override;

private:
    Story labelMap();
};

} // namespace game::ice
