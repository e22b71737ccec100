#pragma once
#include "game/scenes/film/FilmScene.h"

namespace game::film {

// The trailers, where the crew has breakfast. Cleo has lost three actors. When all of them are back, seven boxes are
// opened, one at a time, and what is in them goes to the star whose it is.
class Trailers : public FilmScene {
public:
    void loaded() override;

private:
    Story useDelivery(std::string item) override; // Pat says whose it is.

    Story findActors();

    void bringBoxes();
    Story openBox(std::vector<std::string> packed);
    Story meetPat();
    void waitForDelivery(const std::string& item);
    Story meetZarava();
    Story finishSet();

    Character director_, pat_;
    Thing pile_;
};

} // namespace game::film
