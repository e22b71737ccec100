#pragma once
#include "game/scenes/film/FilmScene.h"

namespace game::film {

// The costume department from outside. A dinosaur full of air sleeps before its door, until somebody jumps on its head.
class Costume : public FilmScene {
public:
    void loaded() override;

private:
    Story snore();
    Story wakeDinosaur();
};

} // namespace game::film
