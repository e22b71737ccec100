#pragma once
#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The school from outside, with its playground.
class SchoolExt : public FamilyScene {
public:
    SchoolExt() : FamilyScene(FOUND_RITA) {}
    void loaded() override;
};

} // namespace game::family
