#pragma once
#include "game/scenes/film/FilmScene.h"

namespace game::film {

// A star's trailer. Each thing from the boxes that belongs to this star has a clip of its name, which appears when the
// player uses the thing here.
class StarTrailer : public FilmScene {
public:
    void loaded() override;

protected:
    StarTrailer() = default;

private:
    Story useDelivery(std::string item) override;
};

} // namespace game::film
