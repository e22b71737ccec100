#pragma once
#include "game/scene/template/ProgressCardView.h"
#include "game/scenes/film/FilmEvents.h"

namespace game::film {

// The robot dinosaur, which comes out from under its cover part by part.
class TrexContentView : public ProgressCardView, FilmNames {
    void build(CardItem& card) override;
};

} // namespace game::film
