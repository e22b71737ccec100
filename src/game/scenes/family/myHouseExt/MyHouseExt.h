#pragma once
#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The family's house from outside. Rita keeps the player out until the quiz is passed.
class MyHouseExt : public FamilyScene {
public:
    MyHouseExt() : FamilyScene(FOUND_ZAK) {}

    void loaded() override;

private:
    void atFrontDoor();
    Story quiz();
    Story meetFamily();
};

} // namespace game::family
