#pragma once
#include "game/scene/template/ProgressCardView.h"
#include "game/scenes/tropical/TropicalEvents.h"

namespace game::tropical {

// The key that has lost its colours. Each finished task brings one back.
class RainbowKey : public ProgressCardView, TropicalNames {
    void build(CardItem& card) override {
        for (const char* task : {RETURNED_SHIELDS, CAPTURED_CRONIES, EXPLORED_RUINES, IDENTIFIED_CRONIES,
                                 CLEANED_ANIMALS, DELIVERED_PIZZAS, ORGANIZED_ACTORS})
            burst(card, "keys", task);
    }
};

} // namespace game::tropical
