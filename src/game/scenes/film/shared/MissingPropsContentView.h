#pragma once
#include "game/scene/template/ProgressCardView.h"
#include "game/scenes/film/FilmEvents.h"

namespace game::film {

// The list of what was lost at the beach, on which each thing that the player has ever found gets a check mark.
class MissingPropsContentView : public ProgressCardView, FilmNames {
    void build(CardItem& card) override;
};

} // namespace game::film
