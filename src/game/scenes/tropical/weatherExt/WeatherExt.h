#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The foot of the weather station. Bob-a-Job's helpers let nobody in but Disguiso, or whoever looks like him.
class WeatherExt : public TropicalScene {
public:
    WeatherExt() : TropicalScene(Sky::Stormy) {}
    void loaded() override;

private:
    void askForMissingColors();
    Story goInside();
};

} // namespace game::tropical
