#pragma once
#include "game/scenes/film/FilmScene.h"

namespace game::film {

// The street before the hall of the special effects. Fizz goes in only when he has his weather words back, and a bus
// waits for three finished sets.
class Sfx : public FilmScene {
public:
    void loaded() override;

private:
    Story searchWords();
    Story goInside();
};

} // namespace game::film
