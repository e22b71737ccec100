#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// Behind the stage six actors wait in their bathrobes. Adrian has mixed up all clothes; whoever sorts them may dress the
// actors, and then Viv's show can begin.
class Clothes : public TropicalScene {
public:
    void loaded() override;

private:
    Story sortClothes();
    Story callToViv();
    Story beginShow();
    void tryScarfOn() { player().wear("overshirt", "yellowscarf"); }
    void takeScarfOff() { player().takeOff("overshirt"); }
};

} // namespace game::tropical
