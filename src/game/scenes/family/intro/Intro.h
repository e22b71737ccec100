#pragma once
#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The station. On the first visit the player arrives by train and meets the children, who then hide. Oscar is behind a
// box, and has the ticket without which the conductor lets nobody pass.
class Intro : public FamilyScene {
public:
    Intro() : FamilyScene(FOUND_OSCAR) {}

    void init(Container* parentContainer = nullptr) override;
    void loaded() override;

private:
    Story arrive();
    Story stepOffTheTrain();
    Story moveTrainDoors(std::string label);
    void removeTrain();
    Done lineUp();
    Done runAndHide();

    void setUpStation();
    Story findOscar();
    Story giveOscarsGifts();
    void clearTheWay();
    void sendOnwards();
};

} // namespace game::family
