#pragma once
#include "game/scenes/ice/IceScene.h"

namespace game::ice {

// The hill with the observatory, where five bored yetis wait for something to do.
class ObservatoryExt : public IceScene {
public:
    void loaded() override;

private:
    Story cheerUp(std::string id, std::string present);
    void openWay() { clip("skiStop").stop("on"); }
};

} // namespace game::ice
