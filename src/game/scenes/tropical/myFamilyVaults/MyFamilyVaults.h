#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The vaults below the castle. The butler opens the way behind the painting for whoever finds all words of the family.
class MyFamilyVaults : public TropicalScene {
public:
    void loaded() override;

private:
    Story searchWords();
    void askForWay();
};

} // namespace game::tropical
