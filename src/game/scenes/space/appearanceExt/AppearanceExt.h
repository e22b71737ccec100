#pragma once
#include "game/scenes/space/SpaceScene.h"

namespace game::space {

// Flower pots that float above the park. Whoever falls off lands there. Shirley lets only those into the photo studio
// who have passed the quiz about looks.
class AppearanceExt : public SpaceScene {
public:
    void loaded() override;

private:
    void finishedActivity(const ActivityResult& result) override;
    Story fallIntoPark();
    void explainDoor();
    Story goInside();
};

} // namespace game::space
