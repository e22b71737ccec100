#pragma once
#include "game/scenes/space/SpaceScene.h"

namespace game::space {

// The tower below the ship. One officer lets nobody pass without doughnuts, and the other wants to know what everybody
// in the tower is doing before she lets the player into the lift.
class TallTower : public SpaceScene {
public:
    void loaded() override;

private:
    Story useCard(std::string card) override;
    Story giveDoughnuts();
    Story askQuestions();
    Story showApartment(int number);
    Story unlockLift();

    struct Ride {
        Point start;
        double above; // How far above the other end it ends.
    };
    Story runLift(Thing from, Thing to, Ride ride);

    Story guard_;
};

} // namespace game::space
