#pragma once
#include "game/scenes/film/FilmScene.h"

namespace game::film {

// The street before the studio. Pat hands over the broken bracelet, and nobody passes the gate without a red cap.
class Outside : public FilmScene {
public:
    void init(Container* parentContainer) override;
    void loaded() override;

private:
    Story meetTheStar();

    Story loseComic();
    Story swapComicForCap();

    void askGuard();
    Story showPass();
};

} // namespace game::film
