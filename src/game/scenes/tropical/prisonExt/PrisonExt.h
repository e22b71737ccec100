#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The street before the prison, whose wall has three holes in the shape of those who ran through it.
class PrisonExt : public TropicalScene {
public:
    PrisonExt() : TropicalScene(Sky::Stormy) {}
};

} // namespace game::tropical
