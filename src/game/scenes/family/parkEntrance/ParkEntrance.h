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
        Story crying = {};
    };

    void setUpKidsAndHelpers();
    void pointToCave();
    Story cry(Character kid);
    void helpKid(size_t index);
    void offer(size_t index);
    Story giveItem(size_t index);

    Story descend();
    void getReadyToParty();
    Story findTracy();
    Story walkNextToPlayer(Character guest, double forward);
    Story watchFireworks();
    void returnToPositions();

    std::vector<Pair> pairs_;
    std::optional<size_t> currentKid_; // The child whose helper the player reached last.
    bool partyIsOver_ = false;
};

} // namespace game::family
