#pragma once
#include "game/scene/template/ProgressCardView.h"
#include "game/scenes/film/FilmEvents.h"

namespace game::film {

// The list of the hungry animals. Whoever is home is crossed out.
class AnimalsContentView : public ProgressCardView, FilmNames {
    void build(CardItem& card) override;
};

} // namespace game::film
