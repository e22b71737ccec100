#pragma once

#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The dark cave. Its far door opens for the six symbol stones, and leads to the top of the cliff.
class ParkCave : public FamilyScene {
public:
    ParkCave() : FamilyScene(FOUND_TRACY) {}

    void loaded() override;

private:
    void addCamera() override;
    void setUpDoor();
    void setUpLight();
    Story showEyes();
    Story tryDoor();

    Weak<Container> lightLayer_; // It stays fixed on the screen.
};

} // namespace game::family
