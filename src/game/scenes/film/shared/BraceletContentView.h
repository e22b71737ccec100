#pragma once
#include "game/scene/template/ProgressCardView.h"
#include "game/scenes/film/FilmEvents.h"

namespace game::film {

// The lucky bracelet. A new charm appears in a burst of stars; a missing one is only a yellow outline.
class BraceletContentView : public ProgressCardView, FilmNames {
    void build(CardItem& card) override;
    static void showOutline(Container& charm);
};

} // namespace game::film
