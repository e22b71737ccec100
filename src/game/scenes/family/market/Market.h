#pragma once

#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The player labels the goods of three stalls, and gets five foods for it. Once each pupil has the lunch that it wants,
// Penny comes out and the road to the fair opens.
class Market : public FamilyScene {
public:
    Market() : FamilyScene(FOUND_PENNY) {}

    void loaded() override;

private:
    void setUpBull();
    void setUpStalls();
    void setUpPupils();
    void askTeacher();

    void unlockStalls();
    Story labelStall(int number);
    void showLabels(int number);

    Story serveLunch(int number);
    Story findPenny();

    bool stallsUnlocked_ = false;
};

} // namespace game::family
