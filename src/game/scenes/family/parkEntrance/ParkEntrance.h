#pragma once

#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// Five children cry, and each needs one thing; then the way to the cave opens. The chair lift brings the player back
// here for the island's end: Tracy comes out, everybody gathers, and the fireworks begin.
class ParkEntrance : public FamilyScene {
public:
    ParkEntrance() : FamilyScene(FOUND_TRACY) {}

    void loaded() override;

private:
    struct Pair { // A child and its helper, with their places at the start of the visit.
        Character kid, helper;
        Point kidHome, helperHome;
    };

    void setUpKidsAndHelpers();
    void sendToChildren();
    void pointToCave();
    Story cry(Character kid);
    Story comfort(Character kid, Character helper, std::string need, std::string reward);

    Story descend();
    void getReadyToParty();
    Story findTracy();
    Story walkNextToPlayer(Character guest, double forward);
    Story watchFireworks();
    Story finishIsland();
    void returnToPositions();

    std::vector<Pair> pairs_;
    bool partyIsOver_ = false;
};

} // namespace game::family
