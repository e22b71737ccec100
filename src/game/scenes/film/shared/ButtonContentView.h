#pragma once
#include "game/scene/template/ProgressCardView.h"
#include "game/scenes/film/FilmEvents.h"

namespace game::film {

// The list of the weather machine's buttons, on which each found one gets a check mark.
class ButtonContentView : public ProgressCardView, FilmNames {
    void build(CardItem& card) override;
};

} // namespace game::film
