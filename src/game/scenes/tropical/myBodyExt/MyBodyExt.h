#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The giant stone head, whose mouth leads into the ruins. A rock blocks it until Grandpa and the player push together.
// At the bus stop, a bus waits for somebody who brings it lightning.
class MyBodyExt : public TropicalScene {
public:
    MyBodyExt() : TropicalScene(Sky::Stormy) {}
    void loaded() override;

    static constexpr char FELL_OUT_OF_RUINS[] = "fell_out_of_ruins"; // Stored until the player has picked himself up.

private:
    void setUpCave();
    void setUpBus();
    Story pushRock();
    Story pushTogether();
    Story enterCave();
    Story jumpStartBus();
    void showRunningBus();
};

} // namespace game::tropical
