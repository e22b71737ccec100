#pragma once
#include "game/scenes/space/SpaceScene.h"

namespace game::space {

// The arrivals hall below the stars. The purple trickster chases Stacey's pet up a tower of suitcases, and is the first
// one that the player catches.
class NewArrivals : public SpaceScene {
public:
    void loaded() override;

private:
    Story meetEverybody();
    Story takeMachine();
    void letTricksterBoast();
    Story losePet();
    Story keepTowerSafe();
    void cry();
    Story givePetBack();
    Story sendToGate();
};

} // namespace game::space
