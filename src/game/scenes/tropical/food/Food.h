#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The town. The bus comes for whoever has served the pizzeria's guests.
class Food : public TropicalScene {
public:
    Food() : TropicalScene(Sky::Stormy) {}
    void loaded() override;
};

} // namespace game::tropical
