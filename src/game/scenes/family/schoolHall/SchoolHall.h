#pragma once
#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The corridor that leads to the school's rooms. Syd plays his guitar here.
class SchoolHall : public FamilyScene {
public:
    SchoolHall() : FamilyScene(FOUND_RITA) {}
    void loaded() override;

private:
    Story playGuitar();
};

} // namespace game::family
