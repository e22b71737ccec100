#pragma once

#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The painter pays for his picture with a token, for which a balloon lifts the player to Neil, on top of the tower.
class Fair : public FamilyScene {
public:
    Fair() : FamilyScene(FOUND_NEIL) {}

    void loaded() override;

private:
    void setUpBalloons();
    Story turnBigWheel();
    void gloriaLetsGo();

    Story paint();
    Story rideBalloon();

    void gotStar(const Thing& star) override;
    void finishedActivity(const ActivityResult& result) override;
};

} // namespace game::family
