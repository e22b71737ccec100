#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The house in which Bob-a-Job's four helpers hide. The player finds them through binoculars, one after another, and
// tells the officer where they are.
class MyFamily : public TropicalScene {
public:
    MyFamily() : TropicalScene(Sky::Stormy) {}
    void loaded() override;

private:
    std::string hiddenCrony() const; // The one to be found next, or "" once all are captured.
    Story capture();
    Story thankPlayer();
};

} // namespace game::tropical
