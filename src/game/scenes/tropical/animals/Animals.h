#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The farm. The player finds nine animals in the hay. Then each of them goes through the washer, once the player has
// pushed the button of its kind.
class Animals : public TropicalScene {
public:
    Animals() : TropicalScene(Sky::Stormy) {}
    void loaded() override;

private:
    void setUpAnimals();
    void tapped(int animal);
    Story find(int animal);
    void queueUp(int animal);
    Story goToFarmer();

    void setUpWasher();
    void enableButtons(bool enable);
    Story washAnimals();
    Done moveQueue(int first);
    Race buttonPushed();
    Story putIntoWasher(int animal);
    Story wash(Thing animal);
    Story sendOff(Thing animal);
    Story walk(Thing animal, double x);
    Story findKey();

    std::vector<Thing> animals_, buttons_;
    std::vector<Done> calls_; // Each completes when that animal is silent again.
    int firstDirty_ = 0;      // When the player came. They are washed in order.
};

} // namespace game::tropical
