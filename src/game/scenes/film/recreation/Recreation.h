#pragma once
#include "game/scenes/film/FilmScene.h"

namespace game::film {

// The pool where the actors have their break. The wind takes the pages of Ann's diary. When the player has put them in
// order again, it turns out that Zarava has to skate today, and she opens the way to the skatepark.
class Recreation : public FilmScene {
public:
    void loaded() override;

private:
    Story scatterPages();
    Story sendToAnn();
    Story sortPages();
    Story sendZarava();

    void askForWay();
    void swimLaps();
    void bumpIntoSwimmer();
};

} // namespace game::film
