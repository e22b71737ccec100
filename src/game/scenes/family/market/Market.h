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

    void unlockStalls();
    Story labelStall(int number);
    void showLabels(int number);

    void selectPupil(int number) { pupil_ = number; }
    void offer(const std::string& event);
    Story serveLunch(int pupil);
    Story findPenny();

    bool stallsUnlocked_ = false;
    int pupil_ = 0; // The number of the pupil that the player last walked up to; 0 for none.
};

} // namespace game::family
