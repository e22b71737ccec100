#pragma once
#include "game/cards/CardContentView.h"

namespace game::tropical {

// The paper that says how well the player sees and hears.
class PrisonCertificate : public CardContentView {
    void build(CardItem&) override;
};

} // namespace game::tropical
