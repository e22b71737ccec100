#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The street before the theater, which has a hat for a roof.
class ClothesExt : public TropicalScene {
public:
    ClothesExt() : TropicalScene(Sky::Stormy) {}
    void loaded() override {
        TropicalScene::loaded();
        setupFoodCard("item238", BURGER1_CARD);
    }
};

} // namespace game::tropical
