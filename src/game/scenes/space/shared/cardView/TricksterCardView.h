#pragma once
#include "game/scene/template/ProgressCardView.h"
#include "game/scenes/space/SpaceEvents.h"

namespace game::space {

// The list of the tricksters, on two pages. Whoever has been caught sits in a bubble.
class TricksterCardView : public ProgressCardView, SpaceNames {
    void build(CardItem& card) override;
    void showPage(int page);
};

} // namespace game::space
