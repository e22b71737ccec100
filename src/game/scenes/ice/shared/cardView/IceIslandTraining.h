#pragma once
#include "game/scene/template/ProgressCardView.h"

namespace game::ice {

// The training card, which has a badge for each skill.
class IceIslandTraining : public ProgressCardView {
private:
    void build(CardItem& card) override;
};

} // namespace game::ice
