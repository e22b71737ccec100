#pragma once
#include "game/scenes/film/FilmScene.h"

namespace game::film {

// The costume department. Four extras wear each other's costumes, and the player trades with them until all are right.
class CostumeInt : public FilmScene {
public:
    void loaded() override;

private:
    Story begin();
    void forgetTapOn(const Character& extra);
    Story trade(std::string letter);
    Story finish();
    Story getCrown();

    void mixCostumes();
    void dressEverybody();
    bool everybodyIsRight() const;
};

} // namespace game::film
